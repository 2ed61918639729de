namespace Tervik.Engine.Animation;

/// <summary>Plays one clip after another on an object, fading the older ones out while the newest fades in.</summary>
sealed class ClipMixer(SceneObject target)
{
    /// <summary>More fades than this at once are beyond seeing; the faintest gives way.</summary>
    const int MostClips = 6;

    readonly PlayingClip[] clips = new PlayingClip[MostClips];
    int count;
    float fade, faded;

    public bool IsPlaying => count > 0;
    public bool IsFading => count > 1;

    /// <summary>The newest clip, and the one it takes over from.</summary>
    public ref PlayingClip Newest => ref clips[count - 1];
    public ref PlayingClip Older => ref clips[Math.Max(count - 2, 0)];

    /// <summary>Whether nothing will move any more until another clip starts.</summary>
    public bool IsStill => count == 0 || count == 1 && clips[0] is { IsDone: true } or { Speed: 0 };

    /// <summary>Whether it repeats one movement on the spot and has nothing to tell, so that it needn't go on while nobody sees it.</summary>
    public bool IsIdling => count == 0 || count == 1 && clips[0] is { IsLooping: true, Clip: null or { Roams: false, Events.Count: 0 } };

    public void Start(in PlayingClip next, float seconds)
    {
        if (seconds <= 0)
            count = 0;
        else
            Settle();
        clips[count++] = next;
        (fade, faded) = (seconds, 0);
        Weigh();
    }

    public void Clear() => count = 0;

    /// <summary>Moves on and raises the events on the way.</summary>
    public void Advance(float seconds)
    {
        if (count == 0)
            return;
        for (var i = 0; i < count - 1; i++)
            clips[i].Advance(seconds);
        faded += seconds;
        if (count > 1 && faded >= fade)
        {
            clips[0] = clips[count - 1];
            count = 1;
        }
        Weigh();
        var before = Newest;
        Newest.Advance(seconds);
        if (before.Clip is { Events.Count: > 0 })
            RaiseEvents(before, Newest);
    }

    public void AddTo(Rig rig)
    {
        for (var i = 0; i < count; i++)
            if (clips[i].Clip is { } clip)
                rig.Add(clip, clips[i].Time, clips[i].Weight);
    }

    /// <summary>Keeps the blend as it is for the next fade to start from.</summary>
    void Settle()
    {
        if (count == MostClips)
            DropFaintest();
        for (var i = 0; i < count; i++)
            clips[i].FirstWeight = clips[i].Weight;
    }

    void DropFaintest()
    {
        var faintest = 0;
        for (var i = 1; i < count; i++)
            if (clips[i].Weight < clips[faintest].Weight)
                faintest = i;
        var heir = faintest == 0 ? 1 : 0;
        clips[heir].Weight += clips[faintest].Weight;
        Array.Copy(clips, faintest + 1, clips, faintest, --count - faintest);
    }

    void Weigh()
    {
        var share = count == 1 ? 1 : Ease.Smooth.At(faded / fade);
        for (var i = 0; i < count - 1; i++)
            clips[i].Weight = clips[i].FirstWeight * (1 - share);
        Newest.Weight = share;
    }

    void RaiseEvents(in PlayingClip before, in PlayingClip after)
    {
        var (from, to, loops) = (before.Time, after.Time, after.Loops - before.Loops);
        var isAtEnd = after.IsAtEnd && !before.IsAtEnd;
        var events = before.Clip!.Events;
        for (var i = 0; i < events.Count; i++)
        {
            var at = events[i].At;
            if (loops == 0 ? at >= from && (at < to || isAtEnd) : at >= from || at < to || loops > 1)
                EventCalls.Raise(target, events[i]);
        }
    }
}
