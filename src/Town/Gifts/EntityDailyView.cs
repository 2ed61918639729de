namespace Tervik.Town.Gifts;

/// <summary>Shows whether the chest has something today, and lets it fly out.</summary>
public sealed class EntityDailyView : Component, IEntityView
{
    public enum Modes { NotReady, Off, On }

    /// <summary>Where the gift appears, and how many seconds after the chest was opened.</summary>
    [Designer] SceneObject ItemDropPoint = null!;
    [Designer] float DropTimeout = 0.5f;
    [Designer] ModeSwitcher? mode;

    /// <summary>Counts down to the next gift.</summary>
    [Designer] Text? timer;

    EntityDaily? owner;

    public void Init(EntityBase? entity, EntityData data)
    {
        owner = entity as EntityDaily;
        if (owner == null)
            return;
        owner.OnBeforeCollected += PlayerItems.EffectDelayBegin;
        owner.OnCollected += Drop;
        owner.ShowReady = () => Show(Modes.On);
        owner.ShowCollected = () => Show(Modes.Off);
        Clocks.OnTick += Tick;
        Show(Modes.Off);
    }

    protected override void OnDestroy()
    {
        Clocks.OnTick -= Tick;
        if (owner == null)
            return;
        owner.OnBeforeCollected -= PlayerItems.EffectDelayBegin;
        owner.OnCollected -= Drop;
        (owner.ShowReady, owner.ShowCollected) = (null, null);
    }

    void Show(Modes look) => mode?.Mode = (int)(owner!.IsUnlocked ? look : Modes.NotReady);

    void Drop()
    {
        var gains = PlayerItems.EffectDelayEnd();
        foreach (var gain in gains)
            (gain.Object, gain.Type) = (ItemDropPoint, DisplayType.Drop);
        PlayerItems.EffectDelayExecute(gains, DropTimeout);
    }

    void Tick() => timer?.Value = Language.SecToTime(Player.TimeTillDateChange());
}
