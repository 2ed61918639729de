namespace Tervik.SDK.Entities;

/// <summary>What the game knows of a building, a field, an animal: everything that can stand on the map.</summary>
public sealed class EntityData : DatabaseEntry<EntityDatabase, EntityData, EntityDatabase.CategorySettings>, ILeveled
{
    const int NoLevel = 100;

    [Designer] EntityBase? behaviour;

    /// <summary>Those of which there is something to say.</summary>
    [Designer] List<ComponentData> components = [];

    int level = NoLevel;

    static EntityData() => Statics.OnReset(() => OnSizeRequest = null);

    /// <summary>Tells how large the entities of a definition are. The map answers this.</summary>
    public static Func<EntityData, Vector3>? OnSizeRequest { get; set; }

    /// <summary>The picture in windows and shops, if it isn't the usual one.</summary>
    [Designer] public Sprite? IconGUI { get => field ?? Icon; set; }

    /// <summary>What stands for the entity in the scene.</summary>
    [Designer] public Template? prefab { get; set; }

    /// <summary>The class of the entities; null when the category decides.</summary>
    public TypeSerialized? IndividualBehaviour { get; set; }

    /// <summary>The entity of which all others are copies.</summary>
    public EntityBase SerializedBahaviour => behaviour!;

    /// <summary>One for each kind of component, in the order of the database.</summary>
    public IReadOnlyList<ComponentData> dataList { get; private set; } = [];

    /// <summary>The player's level from which it can be had.</summary>
    public int Level => level;

    public Vector3 Size => OnSizeRequest?.Invoke(this) ?? Vector3.Zero;

    public Type GetBehaviour() =>
        IndividualBehaviour?.Type ?? Settings.CustomBehaviour?.Type ?? Owner.DefaultSettings.CustomBehaviour?.Type ?? typeof(EntityBase);

    public ComponentData? GetData(ComponentController owner) => dataList.FirstOrDefault(data => data.Owner == owner);

    public T? GetData<T>() where T : class
    {
        foreach (var data in dataList)
            if (data is T found)
                return found;
        return null;
    }

    public T? GetSettings<T>() where T : class => Settings.ComponentSettings.OfType<T>().FirstOrDefault();

    public override void Init()
    {
        if (behaviour != null)
            IndividualBehaviour = new(behaviour.GetType());
        behaviour ??= (EntityBase)Activator.CreateInstance(GetBehaviour(), nonPublic: true)!;
        ValidateComponents();
        CalculateLevel();
    }

    public override IEnumerable<string> FindMistakes()
    {
        var unused = components.Except(dataList).Select(data => TypeCatalog.ShortName(data.GetType(), typeof(ComponentData)));
        return base.FindMistakes()
            .Concat(SerializedBahaviour.FindMistakes(this))
            .Concat(LocalizationTable.FindGaps([Name]))
            .Concat(unused.Select(kind => $"\"{kind}\" is given twice, or is not among the components of the EntityDatabase"));
    }

    /// <summary>Brings the designers' data into the order of the database, and fills in what they left out.</summary>
    void ValidateComponents()
    {
        var controllers = Owner.Components.GetComponents();
        Settings.Complete(controllers);
        dataList = [.. controllers.Select(FindOrMake)];
        foreach (var data in dataList)
            (data.Entity, data.Settings) = (SerializedBahaviour, Settings.ComponentSettings.Find(settings => settings.Owner == data.Owner)!);
    }

    ComponentData FindOrMake(ComponentController controller)
    {
        if (components.Find(controller.GetDataType().IsInstanceOfType) is not { } data)
            return controller.MakeData(this);
        if (data.Owner != controller)
            data.Create(this, controller);
        return data;
    }

    /// <summary>The lowest level that the entity and its components ask for; one below 0 counts only when there is no other.</summary>
    void CalculateLevel()
    {
        var levels = dataList.Prepend<object>(SerializedBahaviour).OfType<ILeveled>().Select(leveled => leveled.Level).ToList();
        level = levels.Where(asked => asked >= 0).Append(NoLevel).Min();
        if (level == NoLevel && levels is [.., < 0 and var last])
            level = last;
    }
}
