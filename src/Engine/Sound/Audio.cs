namespace Tervik.Engine.Sound;

/// <summary>Plays sounds and keeps the clock by which they are timed. Without a sound device the clock runs all the same.</summary>
public static class Audio
{
    static readonly List<Voice> ended = [];
    static Mixer mixer = new();
    static AudioDevice? device;
    static double unheard;

    static Audio() => Statics.OnReset(() =>
    {
        Close();
        (mixer, unheard) = (new(), 0);
        (Effects, Music) = (new(), new());
        (Volume, IsMuted) = (1, false);
    });

    public static AudioGroup Effects { get; private set; } = new();
    public static AudioGroup Music { get; private set; } = new();

    /// <summary>The volume of everything.</summary>
    public static float Volume { get; set; } = 1;
    public static bool IsMuted { get; set; }

    /// <summary>Seconds on the audio clock, on which sounds can be scheduled to the sample.</summary>
    public static double Now => (double)mixer.Now / AudioClip.Rate;

    internal static float Level => IsMuted ? 0 : Volume;

    /// <summary>Begins to play, now or at a time of the audio clock.</summary>
    public static Voice Play(Voice voice, double at = 0, float fadeIn = 0)
    {
        if (device != null)
            voice.Clip.Prepare();
        voice.Start((long)Math.Round(at * AudioClip.Rate), fadeIn);
        mixer.Add(voice);
        return voice;
    }

    public static Voice Play(AudioClip clip, float volume = 1) => Play(new Voice(clip) { Volume = volume });

    /// <summary>Makes the game heard, if this machine has a sound device.</summary>
    public static void Open()
    {
        if (device != null)
            return;
        device = AudioDevice.Open(mixer);
        if (device == null)
            Log.Info("No sound device: the game stays silent.");
    }

    public static void SetPaused(bool paused) => device?.SetPaused(paused);

    public static void Close()
    {
        device?.Dispose();
        device = null;
    }

    /// <summary>Writes down the next frames instead of letting them be heard, left and right samples in turn. Only while there is no device.</summary>
    public static void Record(Span<float> samples)
    {
        if (device != null)
            throw new InvalidOperationException("The sound device takes all that plays.");
        mixer.Mix(samples);
    }

    /// <summary>Once a frame.</summary>
    internal static void Run()
    {
        if (device == null)
            Skip(Time.RealDelta);
        mixer.RemoveEnded(ended);
        for (var i = 0; i < ended.Count; i++)
            Guard.Call(ended[i], static voice => voice.RaiseEnded());
        ended.Clear();
    }

    static void Skip(float seconds)
    {
        unheard += seconds * (double)AudioClip.Rate;
        var frames = (int)unheard;
        unheard -= frames;
        mixer.Skip(frames);
    }
}
