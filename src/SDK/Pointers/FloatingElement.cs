namespace Tervik.SDK.Pointers;

/// <summary>A pointer that keeps to its targets. With several it can move from one to the next.</summary>
public abstract class FloatingElement : SpawnableProp
{
    const float FadeTime = 0.2f;

    /// <summary>The offset that leads to the edge of an interface element, in its size.</summary>
    const float EdgeOffset = 0.85f;

    /// <summary>A place to point at.</summary>
    /// <param name="Tweener">How the pointer moves on from here.</param>
    protected readonly record struct TargetElement(Transform Target, Vector3 Offset, Curve Tweener);

    readonly List<TargetElement> targets = [];

    /// <summary>Fades the whole pointer in.</summary>
    [Designer] TweenAlpha alphaTweener = null!;

    public Transform? Target => targets.Count > 0 ? targets[0].Target : null;

    internal object Owner { get; set; } = null!;

    /// <summary>No other pointer keeps it out of sight.</summary>
    internal bool IsChosen { get; set; }

    /// <summary>Its owner doesn't hide it.</summary>
    internal bool IsVisible { get; set; }

    internal bool MayBeSeen => IsChosen && IsVisible;

    /// <summary>How far it is on its way, 1 for each stop.</summary>
    protected float CurrentTarget { get => Math.Clamp(field, 0, Math.Max(0, targets.Count - 1)); set; }

    protected int TargetCount => targets.Count;

    /// <summary>What the pointer's position counts in.</summary>
    protected RectTransform Space => (RectTransform)Transform.Parent!;

    /// <summary>Begins a new way.</summary>
    public void Set(Transform _target, Vector3 _offset, Curve _easer)
    {
        targets.Clear();
        Add(_target, _offset, _easer);
        CurrentTarget = 0;
        StandBefore(_target);
        Follow();
    }

    public void Add(Transform _target, Vector3 _offset, Curve _easer) => targets.Add(new(_target, _offset, _easer));

    /// <summary>Forgets the stops that are gone.</summary>
    internal bool HasTargets()
    {
        for (var i = targets.Count - 1; i >= 0; i--)
            if (!targets[i].Target.IsAlive())
                targets.RemoveAt(i);
        return targets.Count > 0;
    }

    protected override void OnWake() => alphaTweener.Duration = FadeTime;

    protected override void OnEnable()
    {
        alphaTweener.ResetToBeginning();
        alphaTweener.PlayForward();
    }

    protected override void OnLateFrame()
    {
        if (HasTargets())
            Follow();
        else
            FloatingGUI.CheckUnused();
    }

    /// <summary>Places the pointer on the way from one stop to the next.</summary>
    /// <param name="mix">0 to 1.</param>
    protected virtual void OnUpdate(in TargetElement left, in TargetElement right, float mix)
    {
        var place = PositionOf(left);
        if (left.Target != right.Target)
            place = Vector2.Lerp(place, PositionOf(right), left.Tweener.At(mix));
        Transform.LocalPosition = new(place, 0);
    }

    protected Vector2 PositionOf(in TargetElement stop)
    {
        if (stop.Target is not RectTransform rect)
            return PositionOf(stop.Target.Position + stop.Offset);
        var offset = EdgeOffset * rect.Size * new Vector2(stop.Offset.X, stop.Offset.Y);
        var place = Space.ToLocal(rect.ToWorld(new(rect.Rect.Center + offset, 0)));
        return new(place.X, place.Y);
    }

    /// <summary>Where a point of the world is seen.</summary>
    protected Vector2 PositionOf(Vector3 point)
    {
        var pixel = Camera.Main?.WorldToScreen(point) ?? default;
        return Canvas.FromScreen(Space, new(pixel.X, pixel.Y));
    }

    void Follow()
    {
        var index = (int)CurrentTarget;
        var (left, right) = (targets[index], targets[Math.Min(index + 1, targets.Count - 1)]);
        // The page or the row with the target may come back.
        Get<Canvas>()!.IsEnabled = left.Target.SceneObject.IsActive && right.Target.SceneObject.IsActive;
        OnUpdate(left, right, CurrentTarget - index);
    }

    /// <summary>
    /// Moves into the window, or the part of the interface, that fades as a whole with the target in it: to be drawn above everything there, and to come
    /// and go with it. For a target in the world, below everything.
    /// </summary>
    void StandBefore(Transform target)
    {
        var own = GetOrAdd<Canvas>();
        (own.OverridesSorting, own.SortingLayer, own.SortingOrder) = (false, 0, 0);
        if (target is not RectTransform)
        {
            Transform.ToBack();
            return;
        }
        var home = target.Parent;
        for (var at = target; at.Parent is RectTransform parent; at = parent)
        {
            if (parent.Get<CanvasGroup>() != null)
                home = parent;
            if (at.Get<Canvas>() is { OverridesSorting: true } canvas)
                (own.OverridesSorting, own.SortingLayer, own.SortingOrder) = (true, canvas.SortingLayer, Math.Max(own.SortingOrder, canvas.SortingOrder));
        }
        Transform.SetParent(home, keepWorldPlace: false);
        Transform.ToFront();
    }
}
