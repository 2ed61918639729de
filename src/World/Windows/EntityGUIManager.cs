using System.Runtime.CompilerServices;

namespace Tervik.World.Windows;

/// <summary>Tells which window opens when the player taps one of his entities. Features add theirs as further components on the same object.</summary>
public sealed class EntityGUIManager : Component, ISceneChecked
{
    /// <summary>A window for some entities.</summary>
    public abstract class GUILink
    {
        /// <summary>The class of the window.</summary>
        [Designer] public TypeSerialized? Type { get; set; }

        WindowBase? Window => Type?.Type is { } type ? GUIManager.GetWindow(type) : null;

        public abstract bool IsMatched(EntityBase entity);

        /// <summary>Has the window open whenever the player taps the entity. Returns whether the link is the right one.</summary>
        public bool AssignWindow(EntityBase entity)
        {
            if (!IsMatched(entity))
                return false;
            if (entity.GetData<ComponentMapObjectData>() is { } data && Window is { } window)
                data.OnSelectSecond += isOwn => _ = isOwn && Open(window, entity);
            return true;
        }

        /// <summary>Opens the window for the entity. Returns whether the link is the right one.</summary>
        public bool OpenWindow(EntityBase entity, out bool isOpened)
        {
            var isMatched = IsMatched(entity);
            isOpened = isMatched && Window is { } window && Open(window, entity);
            return isMatched;
        }

        static bool Open(WindowBase window, EntityBase entity) => window is EntityWindowBase about ? about.Open(entity) : window.Open();
    }

    /// <summary>For the entities of a class and of those derived from it.</summary>
    public sealed class BehaviourLink : GUILink
    {
        [Designer] public TypeSerialized? Behaviour { get; set; } = new(typeof(EntityBase));

        public override bool IsMatched(EntityBase entity) => Behaviour?.Type?.IsInstanceOfType(entity) ?? false;
    }

    /// <summary>For those that go by a definition now.</summary>
    public sealed class EntityLink : GUILink
    {
        [Designer] public EntityData? Entity { get; set; }

        public override bool IsMatched(EntityBase entity) => entity.EntityData == Entity;
    }

    /// <summary>For those that were made from a definition of a category.</summary>
    public sealed class CategoryLink : GUILink
    {
        [Designer] string category = "";

        public int Category { get => field != 0 ? field : field = Database.GetCategoryHash(category); set; }

        public override bool IsMatched(EntityBase entity) => entity.EntityDataActual.Category == Category;
    }

    readonly ConditionalWeakTable<EntityBase, EntityGUIManager> linked = [];

    static EntityGUIManager() => Statics.OnReset(() => Instance = null);

    public static EntityGUIManager? Instance { get; private set; }

    [Designer] public CategoryLink[] CategoryLinks { get; set; } = [];
    [Designer] public BehaviourLink[] BehaviourLinks { get; set; } = [];
    [Designer] public EntityLink[] EntityLinks { get; set; } = [];

    /// <summary>The first that fits decides.</summary>
    IEnumerable<GUILink> Links => All(part => part.BehaviourLinks).Concat(All(part => part.EntityLinks)).Concat(All(part => part.CategoryLinks));

    IEnumerable<string> ISceneChecked.FindMistakes(SceneObject scene)
    {
        var windows = scene.GetAllInChildren<WindowBase>(withInactive: true);
        return from link in BehaviourLinks.Concat<GUILink>(EntityLinks).Concat(CategoryLinks)
               where link.Type?.Type is { } type && !windows.Exists(type.IsInstanceOfType)
               select $"there is no window {link.Type!.Type!.Name} in this scene";
    }

    /// <summary>Opens the window of an entity; false when there is none or something is against it.</summary>
    public static bool OpenEntityInterface(EntityBase entity)
    {
        foreach (var link in Instance?.Links ?? [])
            if (link.OpenWindow(entity, out var isOpened))
                return isOpened;
        return false;
    }

    public void GUILinksSetActive(bool isActive)
    {
        EntityBase.OnEntityCreate -= Link;
        if (!isActive)
            return;
        PlayerEntities.Current.OrNull()?.GetEntities().ForEach(Link);
        EntityBase.OnEntityCreate += Link;
    }

    protected override void OnWake() => Instance ??= this;

    protected override void OnEnable()
    {
        if (Instance == this)
            GUILinksSetActive(true);
    }

    protected override void OnDisable() => GUILinksSetActive(false);

    IEnumerable<GUILink> All(Func<EntityGUIManager, IEnumerable<GUILink>> links) => SceneObject.GetAll<EntityGUIManager>().SelectMany(links);

    void Link(EntityBase entity)
    {
        if (!Player.IsCurrent(entity.Player) || !linked.TryAdd(entity, this))
            return;
        foreach (var link in Links)
            if (link.AssignWindow(entity))
                return;
    }
}
