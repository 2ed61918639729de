namespace Tervik.Engine.Sound;

/// <summary>A sound that can be played. Its samples are made in the background when they are first wanted.</summary>
public sealed class AudioClip : Asset
{
    /// <summary>Frames in a second; a frame is a left and a right sample.</summary>
    public const int Rate = 44100;

    readonly Func<float[]> make;
    readonly Lock gate = new();
    Task? making;
    volatile float[]? samples;

    internal AudioClip(string id, Score score) : this(id, score.Frames, () => ScoreWriter.Write(score)) { }

    /// <param name="id">The name of the clip.</param>
    /// <param name="frames">How many frames it has.</param>
    /// <param name="make">Makes the samples, left and right in turn, on some other thread.</param>
    public AudioClip(string id, int frames, Func<float[]> make)
    {
        Id = id;
        Frames = frames;
        this.make = make;
    }

    public int Frames { get; }

    /// <summary>Seconds.</summary>
    public double Length => (double)Frames / Rate;

    /// <summary>Null while they are not made.</summary>
    internal float[]? Samples => samples;

    /// <summary>Makes the samples if nobody did so far. The task ends when they are there.</summary>
    public Task Prepare()
    {
        lock (gate)
            return making ??= Task.Run(() => samples = make());
    }

    /// <summary>Gives the memory back. The clip can still be played and then is made anew.</summary>
    public void Release()
    {
        lock (gate)
            (making, samples) = (null, null);
    }
}
