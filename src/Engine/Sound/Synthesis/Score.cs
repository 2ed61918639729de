namespace Tervik.Engine.Sound.Synthesis;

/// <summary>What a sound is made of, from a single tap to a tune.</summary>
sealed record Score(IReadOnlyList<Track> Tracks)
{
    const float RoomTail = 0.4f;

    /// <summary>Beats in a minute.</summary>
    public float Tempo { get; init; } = 60;

    /// <summary>How loud it is beside the other sounds, whatever its tracks add up to.</summary>
    public float Volume { get; init; } = 1;

    /// <summary>How much of the room is heard, from 0 to 1.</summary>
    public float Room { get; init; }

    /// <summary>The end runs into the beginning: what still rings there is heard here. Shorter tracks start over.</summary>
    public bool IsLoop { get; init; }

    public float Beat => 60 / Tempo;
    public float Beats => Tracks.Max(track => track.Beats);

    public int Frames => (int)(AudioClip.Rate * (IsLoop ? Beats * Beat : LastSound + (Room > 0 ? RoomTail : 0)));

    float LastSound =>
        Tracks.Max(track => track.Notes.Max(note => note.Start * Beat + track.Instrument.Max(tone => tone.Length(note.Length * Beat))));
}
