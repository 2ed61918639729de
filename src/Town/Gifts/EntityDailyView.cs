namespace Tervik.Town.Gifts;

/// <summary>Shows whether the chest has something today, and when there will be more.</summary>
public sealed class EntityDailyView : EntityChestView
{
    public enum Modes { NotReady, Off, On }

    [Designer] ModeSwitcher? mode;

    /// <summary>Counts down to the next gift.</summary>
    [Designer] Text? timer;

    protected override void Listen(EntityDaily chest)
    {
        base.Listen(chest);
        chest.ShowReady = () => Show(Modes.On);
        chest.ShowCollected = () => Show(Modes.Off);
        Clocks.OnTick += Tick;
        Show(Modes.Off);
    }

    protected override void Ignore(EntityDaily chest)
    {
        base.Ignore(chest);
        Clocks.OnTick -= Tick;
    }

    void Show(Modes look) => mode?.Mode = (int)(Owner!.IsUnlocked ? look : Modes.NotReady);

    void Tick() => timer?.Value = Language.SecToTime(Player.TimeTillDateChange());
}
