namespace Tervik.World.Tests.Entities;

/// <summary>A house whose rooms designers count.</summary>
public sealed class TestHouse : EntityBase
{
    [Designer] public int Rooms { get; private set; } = 1;
}

[ComponentUpdate(UpdateEvent.PerSecond)]
public sealed class ComponentTicker : ComponentController<ComponentTickerSettings, ComponentTickerData>
{
    public override string NameShort => "TICK";
    public override string NameFull => "Ticker";
}

public sealed class ComponentTickerSettings : ComponentSettings<ComponentTicker>
{
    [Designer] public string Sound { get; private set; } = "tick";
}

/// <summary>Notes its updates, and saves how often it was wound up.</summary>
public sealed class ComponentTickerData : ComponentData<ComponentTicker, ComponentTickerSettings>, ILeveled
{
    public List<float> Ticks { get; } = [];
    public int Turns { get; set; }
    public Action? OnTick { get; set; }
    [Designer] public int Level { get; private set; } = -1;

    public override void UpdateSecond(float delta)
    {
        Ticks.Add(delta);
        OnTick?.Invoke();
    }

    public override JsonObject? Serialize() => Turns == 0 ? null : new() { ["n"] = Turns };

    public override void Deserialize(JsonObject? data) => Turns = data.Get<int>("n");
}

/// <summary>A kind that asks for no updates, but for a rope on every view.</summary>
[RequiredComponent(typeof(Rope))]
public sealed class ComponentRinger : ComponentController<ComponentRingerSettings, ComponentRingerData>
{
    public override string NameShort => "RING";
    public override string NameFull => "Ringer";
}

public sealed class ComponentRingerSettings : ComponentSettings<ComponentRinger>;

public sealed class ComponentRingerData : ComponentData<ComponentRinger, ComponentRingerSettings>, ILeveled
{
    [Designer] public int Level { get; private set; } = -1;

    public override void UpdateSecond(float delta) => throw new InvalidOperationException("Nobody should ask.");
}

/// <summary>A part of a view that notes what it learns of the entity.</summary>
public sealed class Bell : Component, IEntityView, IEarlyEntityView
{
    public List<string> Rung { get; } = [];

    public void InitEarly(EntityBase entity, EntityData data) => Rung.Add($"early {data.Name} {SceneObject.IsActive}");

    public void Init(EntityBase? entity, EntityData data) => Rung.Add($"{data.Name} {SceneObject.IsActive}");
}

public sealed class Rope : Component;
