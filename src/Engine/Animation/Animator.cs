namespace Tervik.Engine.Animation;

/// <summary>
/// Animates its object by the states of a controller. What it is told is remembered, whichever controller it has and whether it is active or not.
/// Switched off it freezes; when its object comes back it begins anew, unless it keeps its state.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<int, float> values = [];
    readonly List<ClipMixer> layers = [];
    AnimatorController? controller;
    Rig? rig;
    bool isHeld;

    /// <summary>Since when nothing moved on, if it doesn't.</summary>
    double? idleSince;

    /// <summary>May change at any time; the new one begins at its first states.</summary>
    [Designer]
    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            if (controller == value)
                return;
            controller = value;
            layers.Clear();
            IsChanged = true;
            if (isOn)
                Update(0);
        }
    }

    [Designer]
    public float Speed
    {
        get;
        set
        {
            CatchUp();
            field = value;
        }
    } = 1;

    /// <summary>Goes on where it was when its object comes back.</summary>
    [Designer] public bool KeepsState { get; set; }

    /// <summary>Whether it can play: it woke and has a controller.</summary>
    public bool IsReady => isAwake && controller != null;

    public bool HasState(int state, int layer = 0) => controller?.HasState(state, layer) ?? false;
    public bool HasState(string state, int layer = 0) => HasState(NameHash.Of(state), layer);
    public bool HasParameter(int name, ParameterType? type = null) => controller?.HasParameter(name, type) ?? false;
    public bool HasParameter(string name, ParameterType? type = null) => HasParameter(NameHash.Of(name), type);

    public void SetFloat(int name, float value)
    {
        if (values.TryGetValue(name, out var known) && known == value)
            return;
        values[name] = value;
        IsIdle = false;
    }

    public void SetFloat(string name, float value) => SetFloat(NameHash.Of(name), value);
    public void SetInt(int name, int value) => SetFloat(name, value);
    public void SetInt(string name, int value) => SetInt(NameHash.Of(name), value);
    public void SetBool(int name, bool value) => SetFloat(name, value ? 1 : 0);
    public void SetBool(string name, bool value) => SetBool(NameHash.Of(name), value);
    public void SetTrigger(int name) => SetFloat(name, 1);
    public void SetTrigger(string name) => SetTrigger(NameHash.Of(name));
    public void ResetTrigger(int name) => SetFloat(name, 0);
    public void ResetTrigger(string name) => ResetTrigger(NameHash.Of(name));

    public float GetFloat(int name) => values.TryGetValue(name, out var value) ? value : controller?.FindParameter(name)?.First ?? 0;
    public float GetFloat(string name) => GetFloat(NameHash.Of(name));
    public int GetInt(int name) => (int)GetFloat(name);
    public int GetInt(string name) => GetInt(NameHash.Of(name));
    public bool GetBool(int name) => GetFloat(name) != 0;
    public bool GetBool(string name) => GetBool(NameHash.Of(name));

    /// <summary>Shows a state at once. One that plays already goes on, unless a part of its length (0 to 1) is given to start from.</summary>
    public void Play(int state, float? from = null)
    {
        if (from == null && FindLayer(state) is { IsPlaying: true } layer && layer.Newest.Id == state)
            return;
        CrossFade(state, 0, from ?? 0);
    }

    public void Play(string state, float? from = null) => Play(NameHash.Of(state), from);

    /// <summary>Blends into a state over some seconds. It starts anew even when it plays already.</summary>
    public void CrossFade(int state, float seconds, float from = 0)
    {
        if (FindLayer(state) is not { } layer)
            return;
        var next = controller!.Find(state)!;
        layer.Start(new(state, next.Clip, next.Clip?.Length ?? next.Length, next.Clip?.Loop ?? false, SpeedOf(next), from), seconds);
        IsChanged = true;
    }

    public void CrossFade(string state, float seconds, float from = 0) => CrossFade(NameHash.Of(state), seconds, from);

    /// <summary>What plays on a layer; during a fade the state that is left.</summary>
    public AnimatorStateInfo CurrentState(int layer = 0) => Layer(layer) is { IsPlaying: true } mixer ? InfoOf(mixer.Older) : default;

    /// <summary>The state that a layer fades to; none, with a hash of 0, outside a fade.</summary>
    public AnimatorStateInfo NextState(int layer = 0) => Layer(layer) is { IsFading: true } mixer ? InfoOf(mixer.Newest) : default;

    public bool IsInTransition(int layer = 0) => Layer(layer) is { IsFading: true };

    /// <summary>Moves on by hand. With 0 seconds it takes the ways that are open and shows where it is.</summary>
    public void Update(float seconds)
    {
        IsIdle = controller == null && !IsChanged;
        if (isHeld || IsIdle)
            return;
        rig ??= new(SceneObject);
        IsChanged |= rig.Refresh();
        BeginLayers();
        CatchUp();
        var (wasStill, isIdling) = (true, true);
        // The events on the way may end everything here.
        for (var i = 0; i < layers.Count; i++)
        {
            wasStill &= layers[i].IsStill;
            Advance(layers[i], seconds * Speed);
        }
        for (var i = 0; i < layers.Count; i++)
            isIdling &= layers[i].IsIdling;
        IsIdle = !IsChanged && (wasStill || isIdling && !HasTimedWays() && rig.IsHidden(this));
        idleSince = IsIdle ? Time.Now : null;
        if (IsIdle)
            return;
        for (var i = 0; i < layers.Count; i++)
            layers[i].AddTo(rig);
        IsChanged = false;
        rig.Apply();
    }

    /// <summary>Puts everything it moved back as it was before, until it moves again.</summary>
    public void Rest()
    {
        rig?.Apply();
        IsChanged = true;
    }

    /// <summary>Waits, at rest, while something else moves the object.</summary>
    internal void Hold()
    {
        Rest();
        isHeld = true;
    }

    internal void Release() => isHeld = false;

    protected internal override void OnEnable() => Update(0);

    protected internal override void OnAnimate() => Update(idleSince == null ? Time.Delta : 0);

    protected internal override void OnDisable()
    {
        if (SceneObject.IsActive || KeepsState)
            return;
        layers.Clear();
        Rest();
    }

    protected internal override void OnChildrenChanged()
    {
        if (rig == null)
            return;
        rig.IsStale = true;
        IsIdle = false;
    }

    /// <summary>Something has to be shown anew.</summary>
    bool IsChanged
    {
        get;
        set
        {
            field = value;
            if (value)
                IsIdle = false;
        }
    }

    void BeginLayers()
    {
        if (controller == null || layers.Count > 0)
            return;
        for (var i = 0; i < controller.LayerCount; i++)
            layers.Add(new(SceneObject));
        for (var i = 0; i < controller.LayerCount; i++)
            CrossFade(controller.FirstState(i), 0);
    }

    /// <summary>Whether time alone may lead on from where it is. Everything else tells when it changes.</summary>
    bool HasTimedWays()
    {
        var hasAny = controller!.Transitions.Exists(way => way.IsTimed);
        foreach (var layer in layers)
            hasAny |= layer.IsPlaying && controller.Find(layer.Newest.Id)!.Transitions.Exists(way => way.IsTimed);
        return hasAny;
    }

    /// <summary>Takes in the time for which it was left alone.</summary>
    void CatchUp()
    {
        if (idleSince is not { } since)
            return;
        idleSince = Time.Now;
        foreach (var layer in layers)
            layer.Advance((float)(Time.Now - since) * Speed);
    }

    void Advance(ClipMixer layer, float seconds)
    {
        if (!layer.IsPlaying || controller == null)
            return;
        var state = layer.Newest.Id;
        if (controller.Find(state) is { SpeedBy.Length: > 0 } varying)
            layer.Newest.Speed = SpeedOf(varying);
        var before = layer.Newest;
        layer.Advance(seconds);
        // An event on the way may have led elsewhere.
        if (layers.Contains(layer) && layer.Newest.Id == state)
            TakeOpenWay(layer, before);
    }

    void TakeOpenWay(ClipMixer layer, in PlayingClip before)
    {
        var state = controller!.Find(before.Id)!;
        foreach (var way in controller.Transitions)
            if (controller.HasState(way.ToHash, state.Layer) && (way.ToHash != before.Id || way.When.HasTrigger(controller)) && TryTake(way, layer, before))
                return;
        foreach (var way in state.Transitions)
            if (TryTake(way, layer, before))
                return;
    }

    bool TryTake(AnimatorTransition way, ClipMixer layer, in PlayingClip before)
    {
        if (!way.IsDue(before, layer.Newest) || !way.When.Holds(this))
            return false;
        way.When.UseTriggers(this);
        CrossFade(way.ToHash, way.Fade);
        return true;
    }

    ClipMixer? FindLayer(int state) => controller?.Find(state) is { } found ? Layer(found.Layer) : null;

    ClipMixer? Layer(int index)
    {
        BeginLayers();
        CatchUp();
        return index < layers.Count ? layers[index] : null;
    }

    float SpeedOf(AnimatorState state) => state.SpeedBy == "" ? state.Speed : state.Speed * GetFloat(state.SpeedBy);

    AnimatorStateInfo InfoOf(in PlayingClip playing)
    {
        var speed = MathF.Abs(controller!.Find(playing.Id)!.Speed);
        return new(playing.Id, speed > 0 ? playing.Length / speed : playing.Length, playing.NormalizedTime, playing.IsLooping);
    }
}
