/*
 * Renders a score into one interleaved stereo buffer. Add walks through a track's notes, Play
 * makes a mono sound for each new pitch and length, and Mix lays it into the buffer at its start
 * and pan. Room and loudness come last and in this order, since the levelling has to measure the
 * echoes too.
 */
namespace Tervik.Engine.Sound.Synthesis;

/// <summary>Plays a score into samples, left and right in turn.</summary>
sealed class ScoreWriter(Score score)
{
    readonly float[] samples = new float[score.Frames * 2];

    public static float[] Write(Score score)
    {
        var writer = new ScoreWriter(score);
        foreach (var track in score.Tracks)
            writer.Add(track);
        if (score.Room > 0)
            new Room(score.Room).AddTo(writer.samples, score.IsLoop);
        Loudness.Level(writer.samples, score.Volume);
        return writer.samples;
    }

    void Add(Track track)
    {
        // Tunes come back to the same notes all the time.
        var known = new Dictionary<(float Hertz, float Length), float[]>();
        // The fixed seed makes a loose track fall the same way each time it is written.
        var chance = new Random(1);
        // In a loop of 16 beats a track of 4 plays 4 rounds; rounding keeps a quotient of 3.999
        // from losing one.
        var rounds = score.IsLoop ? (int)MathF.Round(score.Beats / track.Beats) : 1;
        for (var round = 0; round < rounds; round++)
            foreach (var note in track.Notes)
            {
                var late = track.Loose * (chance.NextSingle() - 0.5f) * 2;
                var start = (int)(((note.Start + round * track.Beats) * score.Beat + late) * AudioClip.Rate);
                var volume = track.Volume * note.Strength * (track.Loose > 0 ? 0.9f + 0.2f * chance.NextSingle() : 1);
                foreach (var hertz in note.Hertz)
                {
                    // The kept sound has neither volume nor pan in it, so notes that differ only
                    // in these can share it.
                    if (!known.TryGetValue((hertz, note.Length), out var sound))
                        known[(hertz, note.Length)] = sound = Play(track.Instrument, hertz, note.Length * score.Beat);
                    Mix(sound, start, volume, track.Pan);
                }
            }
    }

    static float[] Play(IReadOnlyList<InstrumentTone> instrument, float hertz, float held)
    {
        var sound = new float[(int)(instrument.Max(tone => tone.Length(held)) * AudioClip.Rate) + 1];
        for (var i = 0; i < instrument.Count; i++)
            new ToneWriter(instrument[i], hertz, held, seed: i).AddTo(sound);
        return sound;
    }

    void Mix(float[] sound, int start, float volume, float pan)
    {
        // Cosine and sine keep the power even across the pan: the middle gives 0.707 to both
        // sides, -1 all to the left.
        var left = volume * MathF.Cos((pan + 1) * MathF.PI / 4);
        var right = volume * MathF.Sin((pan + 1) * MathF.PI / 4);
        var frames = samples.Length / 2;
        // Looseness can pull a first note before zero: a loop wraps it to its end, so -100 of
        // 48000 frames becomes 47900, while other sounds begin it at 0.
        var frame = score.IsLoop ? (start + frames) % frames : Math.Max(start, 0);
        foreach (var sample in sound)
        {
            if (frame == frames)
            {
                if (!score.IsLoop)
                    return;
                frame = 0;
            }
            samples[frame * 2] += sample * left;
            samples[frame * 2 + 1] += sample * right;
            frame++;
        }
    }
}
