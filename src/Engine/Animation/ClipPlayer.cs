namespace Tervik.Engine.Animation;

/// <summary>Plays single clips by their names, for things that need no states.</summary>
public sealed class ClipPlayer : Component
{
    ClipMixer? mixer;
    Rig? rig;
    bool isChanged;
    double? idleSince;

    /// <summary>The first one is the usual one.</summary>
    [Designer] public Dictionary<string, AnimationClip> Clips { get; set; } = [];

    /// <summary>Begins with the usual clip as soon as the object is there.</summary>
    [Designer] public bool PlaysOnEnable { get; set; } = true;

    [Designer]
    public float Speed
    {
        get;
        set
        {
            field = value;
            if (mixer is { IsPlaying: true })
                mixer.Newest.Speed = value;
            IsIdle = false;
        }
    } = 1;

    /// <summary>Called when a clip that doesn't loop has come to its end, with its name.</summary>
    public event Action<string>? Ended;

    /// <summary>The name of the clip that plays or was the last to play; "" for none.</summary>
    public string Current { get; private set; } = "";

    public bool IsPlaying => mixer is { IsPlaying: true, Newest.IsDone: false };

    public string Usual => Clips.Keys.FirstOrDefault("");

    public bool Has(string clip) => Clips.ContainsKey(clip);

    /// <summary>Seconds; 0 for a clip it hasn't.</summary>
    public float LengthOf(string clip) => Clips.TryGetValue(clip, out var found) ? found.Length : 0;

    /// <summary>Plays a clip from its beginning, or from a later second, blending over from what plays.</summary>
    public void Play(string clip, float fade = 0, float from = 0)
    {
        if (!Clips.TryGetValue(clip, out var found))
            return;
        Current = clip;
        mixer ??= new(SceneObject);
        mixer.Start(new(0, found, found.Length, found.Loop, Speed, from / found.Length), fade);
        (isChanged, idleSince) = (true, null);
        IsIdle = false;
    }

    /// <summary>Ends what plays and puts everything to rest.</summary>
    public void Stop()
    {
        mixer?.Clear();
        rig?.Apply();
    }

    protected internal override void OnEnable()
    {
        if (PlaysOnEnable)
            Play(Usual);
        Advance(0);
    }

    protected internal override void OnAnimate()
    {
        var missed = Time.Now - idleSince;
        idleSince = null;
        Advance((float?)missed ?? Time.Delta);
    }

    protected internal override void OnChildrenChanged()
    {
        if (rig == null)
            return;
        rig.IsStale = true;
        IsIdle = false;
    }

    void Advance(float seconds)
    {
        rig ??= new(SceneObject);
        isChanged |= rig.Refresh();
        IsIdle = mixer is not { IsPlaying: true } || mixer.IsStill && !isChanged;
        if (IsIdle)
            return;
        var wasDone = mixer!.Newest.IsDone;
        mixer.Advance(seconds);
        IsIdle = !isChanged && mixer.IsIdling && rig.IsHidden(this);
        if (IsIdle)
        {
            idleSince = Time.Now;
            return;
        }
        mixer.AddTo(rig);
        rig.Apply();
        isChanged = false;
        if (!wasDone && mixer is { IsPlaying: true, Newest.IsDone: true })
            Ended?.Invoke(Current);
    }
}
