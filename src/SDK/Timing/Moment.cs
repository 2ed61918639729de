namespace Tervik.SDK.Timing;

/// <summary>
/// A second of the game clock at which something ends or may happen again; below 1 for never. When the clock goes back, in autumn or because it was wrong,
/// the moment goes back with it, so that nobody waits longer.
/// </summary>
public readonly struct Moment
{
    /// <summary>As a clock would tell it that never goes back.</summary>
    readonly long steady;

    Moment(long steady) => this.steady = steady;

    /// <summary>One of the game that is being loaded, since whose saving the clock may have gone back too.</summary>
    public static Moment Saved(long time) => time > 0 ? Math.Max(1, time - Clocks.SetBackSinceSave) : time;

    public static implicit operator Moment(long time) => new(time > 0 ? time + Clocks.SetBack : time);

    public static implicit operator long(Moment moment) => moment.steady > 0 ? Math.Max(1, moment.steady - Clocks.SetBack) : moment.steady;
}
