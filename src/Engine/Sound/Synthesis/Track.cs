namespace Tervik.Engine.Sound.Synthesis;

/// <summary>Notes for one instrument.</summary>
sealed record Track(IReadOnlyList<InstrumentTone> Instrument, IReadOnlyList<Note> Notes, float Beats)
{
    public float Volume { get; init; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan { get; init; }

    /// <summary>Seconds by which notes may come early or late, as with a player of flesh and blood.</summary>
    public float Loose { get; init; }
}
