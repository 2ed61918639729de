/*
 * Picks an animation for each change of the current player's items and plays it between the source
 * and the item's counter. OnItemUpdate receives the changes, Resolve settles how a gain is shown,
 * GetRule finds the rule, and Take provides the object that plays. The static methods work through
 * instance, so nothing plays before OnWake. OnWake makes storageIndicators and OnStart fills it;
 * until then an item has no counter unless OverrideIndicator gives one.
 */
namespace Tervik.World.Gains;

/// <summary>Lets what the player gains or spends fly between the place where that happens and the counter that tells of it.</summary>
[Needs<Player>(IsAnywhere = true)]
public sealed partial class DropAnimator : Component, IChecked
{
    public delegate void IndicatorOverrideDelegate(int id, ref ResourceIndicator? indicator);

    /// <summary>Smaller changes can't be seen.</summary>
    const double SmallestChange = 0.01;

    /// <summary>The items with a counter of their own.</summary>
    [Designer] IndicatorLink[] Links = [];

    /// <summary>Has a row for each storage.</summary>
    [Designer] GUIList? StorageIndicatorList;

    /// <summary>Counts everything else.</summary>
    [Designer] ResourceIndicator? DefaultIndicator;
    [Designer] string poolName = "particles";

    /// <summary>The first that fits a change shows it.</summary>
    [Designer] List<Settings> rules = [];

    /// <summary>By item.</summary>
    ResourceIndicator?[] storageIndicators = [];

    static DropAnimator() => Statics.OnReset(() => (instance, OverrideIndicator) = (null, null));

    public static DropAnimator? instance { get; private set; }

    /// <summary>Lets others count an item for a while.</summary>
    public static event IndicatorOverrideDelegate? OverrideIndicator;

    /// <summary>Shows a change as its rule says; null when no rule does.</summary>
    public static IDropAnimation? PlayParticleEffect(int id, double count, SceneObject? source, DisplayType type)
    {
        if (GetRule(id, count, type) is not { } rule)
            return null;
        var indicator = GetIndicator(id);
        rule.GetTargets(source, indicator, out var from, out var to);
        return PlayParticleEffect(rule, id, count, type, from, to, indicator);
    }

    /// <summary>
    /// Here the caller gives both ends, so the From and To of the rule aren't used.
    /// </summary>
    public static IDropAnimation? PlayParticleEffect(int id, double count, Transform? from, Transform? to, DisplayType type) =>
        GetRule(id, count, type) is { } rule ? PlayParticleEffect(rule, id, count, type, from, to, GetIndicator(id)) : null;

    /// <param name="onHit">Called for each piece that arrives.</param>
    /// <param name="onFinalHit">Called when everything has arrived.</param>
    public static void PlayParticleEffect(
        int id, double count, Transform? from, Transform? to, Action? onHit, Action? onFinalHit, bool useAlternativeParticles)
    {
        var effect = PlayParticleEffect(id, count, from, to, useAlternativeParticles ? DisplayType.Fountain : DisplayType.Normal);
        // Without an effect or an indicator neither onHit nor onFinalHit is called.
        if (effect == null || GetIndicator(id) is not { } indicator)
            return;
        indicator.OnAnimationStep += Step;
        indicator.OnAnimationFinish += Finish;

        // The indicator can tell of several effects, so the key has to be compared.
        void Step(object key)
        {
            if (key == effect)
                onHit?.Invoke();
        }

        void Finish(object key)
        {
            if (key != effect)
                return;
            // A pooled effect can play again as the same object, and would then call these
            // handlers once more if they stayed.
            indicator.OnAnimationStep -= Step;
            indicator.OnAnimationFinish -= Finish;
            onFinalHit?.Invoke();
        }
    }

    public static IDropAnimation? PlayParticleEffect(
        Settings rule, int id, double count, DisplayType type, Transform? from, Transform? to, ResourceIndicator? indicator)
    {
        if (instance?.Take(rule, from)?.Get<IDropAnimation>() is not { } effect)
            return null;
        // Has to come before Play, as DespawnParticleEffect reads the pooling from it.
        effect.Settings = rule;
        effect.Play(Item.Get(id), count, type, from, to, indicator);
        return effect;
    }

    public static void DespawnParticleEffect(IDropAnimation effect)
    {
        // The pool takes back its own copies and destroys all others.
        if (effect.Settings.Pooling != PoolingMode.DoNotInstantiate)
            Pool.Despawn(effect.SceneObject);
    }

    public static Settings? GetRule(int id, double count, DisplayType type) =>
        instance?.rules.Find(rule => rule.IsCountValid(count) && rule.IsTypeValid(type) && rule.IsItemValid(id));

    /// <summary>What counts an item.</summary>
    public static ResourceIndicator? GetIndicator(int id)
    {
        var indicator = instance?.storageIndicators.Get(id);
        // Each handler sees what the one before it chose, and the last has its way.
        OverrideIndicator?.Invoke(id, ref indicator);
        return indicator;
    }

    IEnumerable<string> IChecked.FindMistakes() =>
        StorageIndicatorList == null || StorageIndicatorList.prefab.Get<StorageIndicator>() != null ? [] : ["the rows of \"storageIndicatorList\" need a StorageIndicator"];

    protected override void OnWake()
    {
        instance = this;
        // Indexed by item id, so the highest id needs one place more.
        storageIndicators = new ResourceIndicator?[ItemDatabase.Instance.MaxID + 1];
        Player.OnAfterLoaded += RefreshIndicators;
        PlayerItems.ItemUpdatedEventEndGlobal += OnItemUpdate;
    }

    protected override void OnStart()
    {
        BindStorages();
        // Links overwrite the rows of the storages. They are gone through backwards so that the
        // first link of an item is written last and stays.
        foreach (var link in Links.Reverse())
            storageIndicators[link.Item.ID] = link.Indicator;
        for (var id = 0; id < storageIndicators.Length; id++)
            storageIndicators[id] ??= DefaultIndicator;
        // A player may have been loaded before OnWake began to listen, so the counters are set
        // here too.
        if (Player.Current is { Loaded: true } player)
            RefreshIndicators(player, false);
    }

    protected override void OnDestroy()
    {
        Player.OnAfterLoaded -= RefreshIndicators;
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItemUpdate;
        // Another DropAnimator may have taken over instance by now.
        if (instance == this)
            instance = null;
    }

    void BindStorages()
    {
        if (StorageIndicatorList == null)
            return;
        StorageIndicatorList.Clear();
        var storages = PlayerItems.Current.Storages;
        for (var i = 0; i < storages.Length; i++)
        {
            var row = StorageIndicatorList.GetItem<StorageIndicator>(i, createIfNotExists: true)!;
            row.Init(storages[i].StorageName);
            // An item that several storages take belongs to the row of the last.
            foreach (var id in storages[i].FilteredItems)
                storageIndicators[id] = row;
        }
    }

    void RefreshIndicators(Player player, bool firstLoad)
    {
        if (!player.IsCurrent())
            return;
        foreach (var link in Links)
            link.Indicator.Init(PlayerItems.Current.ItemCount(link.Item.ID));
        // It counts many items, so there is no one amount to begin with.
        DefaultIndicator?.Init(0);
    }

    void OnItemUpdate(Player player, int id, double count, SceneObject? source, DisplayType type, bool isFirst)
    {
        if (!player.IsCurrent())
            return;
        // A change of exactly 0.01 isn't shown, and neither is a hidden one; both can only set the
        // counter.
        var isShown = type != DisplayType.Hidden && Math.Abs(count) > SmallestChange;
        // When an effect plays, it reports to the counter itself, so the value isn't set here.
        // Losses keep their type, as Resolve is for gains and can open a window.
        if (isShown && PlayParticleEffect(id, count, source, count < 0 ? type : Resolve(id, type, isFirst)) != null)
            return;
        // Nothing flies, but the counter tells the truth all the same.
        if (GetIndicator(id) is { } indicator && indicator != DefaultIndicator)
            indicator.SetValue(PlayerItems.Current.ItemCount(id), true);
    }

    /// <summary>How a gain is shown in the end.</summary>
    static DisplayType Resolve(int id, DisplayType type, bool isFirst)
    {
        if (Item.Get(id) is not { Settings: var category } item)
            return type;
        // Normal gives way to the effect of the category. If that is Normal too, a unique item
        // becomes DoNotShow unless isFirst is set, and then it stays Normal.
        if (type == DisplayType.Normal)
            type = category.DropEffect == DisplayType.Normal && !isFirst && category.IsUnique ? DisplayType.DoNotShow : category.DropEffect;
        if (type != DisplayType.Popup)
            return type;
        // While clicks are restricted, only unique items open the popup.
        if (!category.IsUnique && GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.Clicks))
            return DisplayType.Normal;
        // The type stays Popup, so a rule for it can still let something fly.
        ItemDropInterface.instance?.Show(item, isNew: true);
        return type;
    }

    SceneObject? Take(Settings rule, Transform? from)
    {
        var template = rule.AnimationTemplate;
        // Returned as it is, neither moved nor given another parent.
        if (rule.Pooling == PoolingMode.DoNotInstantiate)
            return template;
        // The space of the template decides in which terms the place is given and whether the copy
        // hangs under this object.
        var space = GUIManager.GetSpace(template);
        var place = GUIManager.PositionConvert(from, space);
        var parent = space == CoordSpace.UISpace ? Transform : null;
        if (rule.Pooling == PoolingMode.Pooled)
        {
            var pool = Pool.FindOrMake(poolName);
            // Spawn finds the template by name, so it has to be registered first.
            pool.Register(template);
            return pool.Spawn(template.Name, place, template.Transform.Rotation, parent);
        }
        var copy = template.Copy(parent);
        copy.Transform.Position = place;
        return copy;
    }

    /// <summary>An item and the counter that is its own.</summary>
    public sealed class IndicatorLink
    {
        [Designer] public ItemData Item { get; private set; } = null!;
        [Designer] public ResourceIndicator Indicator { get; private set; } = null!;
    }
}
