namespace Tervik.Engine.Sound;

/// <summary>
/// One clip being played, once. Set it up, give it to <see cref="Audio.Play"/> and turn its knobs while it sounds.
/// A kept reference can't reach any later sound.
/// </summary>
public sealed class Voice(AudioClip clip)
{
    /// <summary>How quickly the heard volume follows the wanted one: in about 5 ms.</summary>
    const float Following = 0.01f;
    const float LowestPitch = 0.01f;

    enum State { New, Playing, Paused, FadingOut, Cut, Over }

    readonly Lock gate = new();
    volatile State state;
    float[]? samples;
    long start;
    double position;
    Fade fade = new(1);
    Vector2? heard;
    bool hasBegun;

    /// <summary>Raised on the game's thread, after the clip ended or was stopped.</summary>
    public event Action<Voice>? Ended;

    public AudioClip Clip { get; } = clip;
    public AudioGroup Group { get; init; } = Audio.Effects;
    public float Volume { get; set; } = 1;

    /// <summary>How fast the clip runs: 2 is an octave higher.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan { get; set; }
    public bool IsLooping { get; set; }

    /// <summary>The second of the clip at which it ends or loops; 0 for all of it.</summary>
    public double EndTime { get; set; }

    /// <summary>The second of the clip that is heard now.</summary>
    public double Time
    {
        get => position / AudioClip.Rate;
        set
        {
            lock (gate)
                position = Math.Max(0, value * AudioClip.Rate);
        }
    }

    /// <summary>Sounds, or waits for its time to begin.</summary>
    public bool IsPlaying => state is State.Playing or State.FadingOut;
    public bool IsPaused => state == State.Paused;
    public bool IsFadingOut => state == State.FadingOut;
    internal bool IsOver => state == State.Over;

    int End => EndTime > 0 ? Math.Min((int)(EndTime * AudioClip.Rate), Clip.Frames) : Clip.Frames;

    /// <summary>What is being stopped ends all the same.</summary>
    public void Pause(float fadeOut = 0)
    {
        lock (gate)
            if (state == State.Playing)
                Turn(State.Paused, 0, fadeOut);
    }

    public void Resume(float fadeIn = 0)
    {
        lock (gate)
            if (IsPaused)
                Turn(State.Playing, 1, fadeIn);
    }

    public void Stop(float fadeOut = 0)
    {
        lock (gate)
            if (IsPlaying || IsPaused)
                Turn(fadeOut > Fade.Shortest ? State.FadingOut : State.Cut, 0, fadeOut);
    }

    void Turn(State next, float volume, float seconds)
    {
        state = next;
        // What is due fades out audibly, even if the mixer hasn't come to it yet.
        var isDue = next == State.FadingOut && (double)start / AudioClip.Rate <= Audio.Now;
        if (!hasBegun && !isDue && volume == 0)
            fade = new(0);
        fade.To(volume, seconds);
    }

    internal void Start(long frame, float fadeIn)
    {
        if (state != State.New)
            throw new InvalidOperationException($"This voice has played \"{Clip}\" already; make a new one.");
        start = frame;
        state = State.Playing;
        if (fadeIn <= 0)
            return;
        fade = new(0);
        fade.To(1, fadeIn);
    }

    internal void RaiseEnded() => Ended?.Invoke(this);

    /// <summary>Moves on by some frames that begin at the clock's <paramref name="now"/>.</summary>
    /// <param name="now">The clock's frame.</param>
    /// <param name="frames">How many.</param>
    /// <param name="output">Where the sound is added, or nothing when nobody listens.</param>
    internal void Run(long now, int frames, Span<float> output)
    {
        lock (gate)
        {
            Settle();
            var at = (int)Math.Clamp(start - now, 0, frames);
            // A clip still in the making begins a little late rather than in its middle.
            if (at == frames || !output.IsEmpty && (samples ??= Clip.Samples) == null)
                return;
            hasBegun = true;
            while (at < frames && IsMoving)
            {
                var step = Math.Max(Pitch, LowestPitch);
                var run = Math.Min(frames - at, FramesToTurn(step));
                if (!output.IsEmpty)
                    Mix(output.Slice(at * 2, run * 2), step);
                at += run;
                position += run * step;
                fade.Advance(run);
                Settle();
            }
        }
    }

    bool IsMoving => state switch
    {
        State.Playing => true,
        State.Paused or State.FadingOut or State.Cut => fade.FramesLeft > 0,
        _ => false,
    };

    /// <summary>The frames until the clip or a fade ends.</summary>
    int FramesToTurn(double step)
    {
        var toEnd = (int)Math.Max(1, Math.Ceiling((End - position) / step));
        return fade.FramesLeft > 0 ? Math.Min(toEnd, fade.FramesLeft) : toEnd;
    }

    void Settle()
    {
        if (state is State.FadingOut or State.Cut && fade.FramesLeft == 0)
            state = State.Over;
        else if (position >= End)
            if (IsLooping)
                position %= End;
            else
                state = State.Over;
    }

    void Mix(Span<float> output, double step)
    {
        var wanted = Volume * Group.Volume * Audio.Level * Vector2.Min(Vector2.One, new(1 - Pan, 1 + Pan));
        var volume = heard ?? wanted;
        var end = End;
        for (var i = 0; i < output.Length; i += 2)
        {
            var place = position + i / 2 * step;
            var frame = Math.Min((int)place, end - 1);
            var next = frame + 1 < end ? frame + 1 : IsLooping ? 0 : frame;
            var (from, to) = (Frame(frame), Frame(next));
            var sound = (from + (to - from) * (float)(place - frame)) * volume * fade.After(i / 2);
            output[i] += sound.X;
            output[i + 1] += sound.Y;
            volume += (wanted - volume) * Following;
        }
        heard = volume;
    }

    Vector2 Frame(int frame) => new(samples![frame * 2], samples[frame * 2 + 1]);
}
