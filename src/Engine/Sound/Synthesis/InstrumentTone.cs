namespace Tervik.Engine.Sound.Synthesis;

enum Wave { Sine, Triangle, Saw, Noise }

enum Pass { All, Low, High, Band }

/// <summary>
/// One layer of an instrument: a wave, how it swells and dies, and what is filtered out of it.
/// A tone with a decay rings like a struck bar; without one it lasts as long as its note.
/// </summary>
sealed record InstrumentTone
{
    const float Silence = 0.001f;

    public Wave Wave { get; init; }

    /// <summary>How much higher than the note it sounds: 2 is an octave.</summary>
    public float Ratio { get; init; } = 1;
    public Envelope Volume { get; init; } = 1;

    /// <summary>Seconds to full strength.</summary>
    public float Attack { get; init; } = 0.002f;

    /// <summary>Seconds until it has rung out.</summary>
    public float Decay { get; init; }

    /// <summary>Seconds to silence after the note ended.</summary>
    public float Release { get; init; } = 0.05f;

    /// <summary>Semitones away from the note.</summary>
    public Envelope Bend { get; init; } = 0;

    /// <summary>Semitones up and down.</summary>
    public float Vibrato { get; init; }
    public float VibratoRate { get; init; } = 5;

    public Pass Pass { get; init; }

    /// <summary>The filter's frequency in Hertz.</summary>
    public Envelope Cutoff { get; init; } = 1000;

    /// <summary>How much the filter sings at its frequency: 0.7 not at all, 10 like a bottle.</summary>
    public float Resonance { get; init; } = 0.7f;

    /// <summary>Seconds it sounds for a note that is held for some.</summary>
    public float Length(float held) => Decay > 0 ? Decay : held + Release;

    public float PitchAt(float time) =>
        Ratio * float.Exp2((Bend.At(time) + (Vibrato > 0 ? Vibrato * MathF.Sin(MathF.Tau * VibratoRate * time) : 0)) / 12);

    public float LevelAt(float time, float held)
    {
        if (time >= Length(held))
            return 0;
        var swell = MathF.Min(1, time / Attack);
        var fade = Decay > 0
            ? (MathF.Pow(Silence, time / Decay) - Silence) / (1 - Silence)
            : MathF.Min(1, (held + Release - time) / Release);
        return Volume.At(time) * swell * fade;
    }
}
