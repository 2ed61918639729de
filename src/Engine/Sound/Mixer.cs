namespace Tervik.Engine.Sound;

/// <summary>
/// Adds up everything that plays and keeps the audio clock. The sound device's thread calls <see cref="Mix"/>, the game's
/// thread all else; a lock is held for microseconds only.
/// </summary>
sealed class Mixer
{
    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    Limiter limiter = new();
    long now;

    /// <summary>Frames since the start.</summary>
    public long Now => Volatile.Read(ref now);

    public void Add(Voice voice)
    {
        lock (gate)
            voices.Add(voice);
    }

    /// <summary>Fills the buffer with the next frames, left and right samples in turn.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        Run(output.Length / 2, output);
        limiter.Apply(output);
    }

    /// <summary>Lets the time pass while nobody listens.</summary>
    public void Skip(int frames) => Run(frames, []);

    void Run(int frames, Span<float> output)
    {
        lock (gate)
        {
            foreach (var voice in voices)
                voice.Run(now, frames, output);
            Volatile.Write(ref now, now + frames);
        }
    }

    /// <summary>Takes out what has ended.</summary>
    public void RemoveEnded(List<Voice> ended)
    {
        lock (gate)
            for (var i = 0; i < voices.Count; i++)
                if (voices[i].IsOver)
                {
                    ended.Add(voices[i]);
                    voices.RemoveAt(i--);
                }
    }
}
