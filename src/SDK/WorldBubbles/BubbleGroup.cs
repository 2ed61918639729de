namespace Tervik.SDK.WorldBubbles;

/// <summary>Bubbles that belong together and stand side by side on a flat arc.</summary>
public sealed class BubbleGroup : Component
{
    public delegate void PositionCalculator(int index, int count, out Vector2 position, out float angle);

    /// <summary>Of one with its tail.</summary>
    const float BubbleHeight = 1.3f;

    readonly List<Bubble> bubbles = new(4);
    bool requireUpdate;
    PositionCalculator? positionCalculatorOverridden;
    Routine? removal;

    /// <summary>The view to which it is turned and sized.</summary>
    (Quaternion? Rotation, float GetBubblesScale, int Version) fitted;

    public event Action<BubbleGroup>? OnShow;
    public event Action<BubbleGroup>? OnHide;
    public event Action<BubbleGroup>? OnRemove;

    public BubbleNode Owner { get; internal set; } = null!;
    public object Key { get; internal set; } = null!;

    /// <summary>Of the groups over a thing only that of the highest priority can be seen.</summary>
    public int Priorty { get; internal set; }

    /// <summary>Its bubbles are leaving, and it goes with the last of them.</summary>
    public bool IsRemoved { get; private set; }

    public int Count => bubbles.Count;

    /// <summary>How far its bubbles reach up, in units of the world.</summary>
    internal float Height => Rise + BubbleHeight * Transform.Scale.Y;

    /// <summary>How far up the highest of them begins.</summary>
    internal float Rise
    {
        get
        {
            var highest = 0f;
            foreach (var bubble in bubbles)
                highest = MathF.Max(highest, bubble.Transform.LocalPosition.Y);
            return highest * Transform.Scale.Y;
        }
    }

    public IReadOnlyList<Bubble> GetBubbles() => bubbles;

    /// <summary>The bubbles of a class, from the last to the first.</summary>
    public List<T> GetBubbles<T>() where T : Bubble => [.. bubbles.OfType<T>().Reverse()];

    public T? GetBubble<T>() where T : Bubble => bubbles.OfType<T>().FirstOrDefault();

    public T? GetBubble<T>(Predicate<T> condition) where T : Bubble => bubbles.OfType<T>().FirstOrDefault(bubble => condition(bubble));

    /// <summary>Takes a bubble in and shows it. A group that was being removed stays.</summary>
    public T? AddExisting<T>(T? _bubble) where T : Bubble
    {
        if (!_bubble.IsAlive())
            return null;
        IsRemoved = false;
        this.StopCoroutine(ref removal);
        _bubble.SceneObject.IsOn = false;
        _bubble.Owner = this;
        if (_bubble.Transform.Parent != Transform)
        {
            _bubble.Transform.SetParent(Transform, keepWorldPlace: false);
            (_bubble.Transform.LocalPosition, _bubble.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
        bubbles.Add(_bubble);
        _bubble.Show();
        UpdatePositionsDelayed();
        return _bubble;
    }

    /// <summary>Adds a bubble made from a template.</summary>
    public T? AddPrefab<T>(T? _prefab) where T : Bubble
    {
        if (!_prefab.IsAlive())
            return null;
        var copy = _prefab.SceneObject.CopyAsleep(Transform);
        (copy.Transform.LocalPosition, copy.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        return AddExisting(copy.Get<T>());
    }

    public T? AddPrefab<T>(BubbleType _type) where T : Bubble => AddPrefab(Bubbles.GetPrefab<T>(_type));

    public T? AddPrefab<T>() where T : Bubble => AddPrefab(Bubbles.GetPrefab<T>());

    public Bubble? AddPrefab(BubbleType _type) => AddPrefab<Bubble>(_type);

    public void ClearBubbles()
    {
        foreach (var bubble in bubbles.ToList())
            RemoveBubble(bubble, 0, true);
    }

    /// <summary>Hides a bubble after some seconds and destroys it then. Returns the routine if that takes time.</summary>
    public Routine? RemoveBubble(Bubble? _bubble, float _delay, bool _updatePositions)
    {
        if (!_bubble.IsAlive())
            return null;
        if (!_bubble.IsActive)
        {
            Drop(_bubble, _updatePositions);
            return null;
        }
        _bubble.OnHide += () => Drop(_bubble, _updatePositions);
        return _delay > 0 ? _bubble.Run(HideLater(_bubble, _delay)) : _bubble.Hide();
    }

    /// <summary>Removes the bubbles one after the other, and the group with the last. Returns the routine if that takes time.</summary>
    public Routine? RemoveGroup(float _delay, float _animationDelay)
    {
        IsRemoved = true;
        UpdatePositions(false);
        var takesTime = false;
        foreach (var bubble in bubbles.ToList())
            if (RemoveBubble(bubble, _delay, false) != null)
            {
                takesTime = true;
                _delay += _animationDelay;
            }
        if (takesTime && IsActive)
            return removal = Run(WaitForBubbles());
        DoRemove(this);
        return null;
    }

    public void RemoveGroupForced()
    {
        IsRemoved = true;
        DoRemove(this);
    }

    public static void DoRemove(BubbleGroup? _group)
    {
        if (!_group.IsAlive())
            return;
        _group.SceneObject.DestroyNow();
        _group.Owner.Forget(_group);
    }

    /// <summary>Lays the bubbles out in a way of its own; null for the usual one.</summary>
    public void SetBubblePositions(PositionCalculator? _calculator)
    {
        positionCalculatorOverridden = _calculator;
        if (Count > 0)
            UpdatePositionsDelayed();
    }

    public void GetBubblePosition(int _index, int _count, out Vector2 _position, out float _angle) =>
        (positionCalculatorOverridden ?? Bubbles.CalculateBubblePosition)(_index, _count, out _position, out _angle);

    /// <summary>Has the bubbles laid out at the end of the frame, or when the group appears.</summary>
    public void UpdatePositionsDelayed()
    {
        if (requireUpdate)
            return;
        requireUpdate = true;
        this.StartCoroutineSafe(UpdateAtFrameEnd());
    }

    /// <summary>Lets the bubbles fly to their places if any came or went.</summary>
    public void UpdatePositions(bool _forceInstant)
    {
        if (!requireUpdate)
            return;
        requireUpdate = false;
        for (var i = Count - 1; i >= 0; i--)
        {
            GetBubblePosition(i, Count, out var position, out var angle);
            bubbles[i].MoveTo(position, angle, _forceInstant);
        }
    }

    /// <summary>A bubble is gone; the last one takes the group with it.</summary>
    internal void Forget(Bubble bubble)
    {
        if (bubbles.Remove(bubble) && Count == 0)
            DoRemove(this);
    }

    protected override void OnEnable()
    {
        Fit();
        UpdatePositions(true);
        OnShow?.Invoke(this);
    }

    protected override void OnLateFrame() => Fit();

    /// <summary>Keeps the bubbles readable from near and far, also over a thing that turns or is mirrored.</summary>
    void Fit()
    {
        var parent = Transform.Parent!;
        var view = (Camera.Main?.Transform.Rotation, Bubbles.GetBubblesScale, parent.Version);
        if (view == fitted)
            return;
        if (view.Rotation is { } rotation)
            Transform.Rotation = rotation;
        Transform.LocalScale = view.GetBubblesScale * parent.Scale.Sign();
        _ = parent.World;
        fitted = view with { Version = parent.Version };
    }

    protected override void OnDisable()
    {
        OnHide?.Invoke(this);
        if (IsRemoved)
            DoRemove(this);
    }

    protected override void OnDestroy()
    {
        OnRemove?.Invoke(this);
        Owner.Forget(this);
    }

    void Drop(Bubble bubble, bool updatePositions)
    {
        if (!bubble.IsAlive())
            return;
        bubble.SceneObject.DestroyNow();
        Forget(bubble);
        if (updatePositions && Count > 0)
            UpdatePositionsDelayed();
    }

    IEnumerator UpdateAtFrameEnd()
    {
        yield return Wait.FrameEnd;
        UpdatePositions(false);
    }

    IEnumerator WaitForBubbles()
    {
        while (Count > 0)
            yield return null;
    }

    static IEnumerator HideLater(Bubble bubble, float delay)
    {
        yield return Wait.Seconds(delay);
        yield return bubble.Hide();
    }
}
