namespace Tervik.SDK.GUI;

/// <summary>
/// Points the player at something on the interface or in the world: with an arrow, a tapping hand or a frame. Whoever asks owns one pointer at most,
/// and of all pointers mostly only the latest can be seen.
/// </summary>
public static class FloatingGUI
{
    const string PoolName = "gui";
    const string Arrow = "FloatingArrow";
    const string Hand = "FloatingHand";
    const string Frame = "FloatingFrame";

    /// <summary>Owns what is shown in nobody's name.</summary>
    static readonly object nobody = new();

    /// <summary>All pointers, in the order in which they came.</summary>
    static readonly List<FloatingElement> elements = [];

    static readonly HashSet<object> hiddenOwners = [];

    /// <summary>The one that keeps all others out of sight.</summary>
    static FloatingElement? active;

    /// <summary>On which they lie. The interface tells.</summary>
    public static Canvas? Canvas { get; set; }

    static FloatingGUI() => Statics.OnReset(() =>
    {
        elements.Clear();
        hiddenOwners.Clear();
        (active, Canvas) = (null, null);
    });

    /// <summary>The templates that content has to have for it.</summary>
    public static IReadOnlyList<string> Templates { get; } = [Arrow, Hand, Frame];

    /// <param name="_offset">In the world in units, on the interface in about the size of the target.</param>
    /// <param name="_rotation">In degrees; at 0 the arrow points down.</param>
    public static void ArrowShow(object? _owner, Transform? _target, Vector3 _offset, float _rotation)
    {
        if (Spawn<TutorialArrow>(_owner, _target, Arrow) is not { } arrow)
            return;
        arrow.Set(_target!, _offset, default);
        arrow.Transform.LocalAngles = new(0, 0, _rotation);
        arrow.StandOnTip(_offset is { X: 0, Y: not 0, Z: 0 });
        Show(arrow);
    }

    public static void ArrowShow(object? _owner, IObjectGetter? _entity, Vector3 _offset, float _rotation) =>
        ArrowShow(_owner, TransformOf(_entity), Widen(_offset, _entity), _rotation);

    /// <summary>Begins a new way for the owner's hand.</summary>
    /// <param name="_easer">How the hand moves on from this stop.</param>
    public static void HandBegin(object? _owner, Transform? _target, Curve _easer, Vector3 _offset)
    {
        if (Spawn<TutorialHand>(_owner, _target, Hand) is not { } hand)
            return;
        hand.Set(_target!, _offset, _easer);
        // The hand rests on its first stop before it moves on.
        hand.Add(_target!, _offset, _easer);
        Show(hand);
    }

    /// <summary>Lets the owner's hand move on to a further stop.</summary>
    public static void HandAppend(object? _owner, Transform? _target, Curve _easer, Vector3 _offset)
    {
        if (Get(_owner) is not { } element)
            HandBegin(_owner, _target, _easer, _offset);
        else if (_target.IsAlive())
            element.Add(_target, _offset, _easer);
    }

    public static void HandAppend(object? _owner, IObjectGetter? _entity, Curve _easer, Vector3 _offset) =>
        HandAppend(_owner, TransformOf(_entity), _easer, Widen(_offset, _entity));

    /// <param name="_padding">Room around the target: left, bottom, right, top.</param>
    /// <param name="_rotation">Where the arrow stands on the frame: at 0 above it, at 90 on its left.</param>
    public static void FrameShow(
        object? _owner, Transform? _target, Vector3 _offset, Vector4 _padding, float _rotation, bool _arrowActive, bool _handActive)
    {
        if (Spawn<FloatingFrame>(_owner, _target, Frame) is not { } frame)
            return;
        frame.Padding = _padding;
        frame.Set(_target!, _offset, default);
        frame.SetRotation(_rotation);
        frame.SetMode(_arrowActive, _handActive);
        Show(frame);
    }

    public static void FrameShow(
        object? _owner, IObjectGetter? _entity, Vector3 _offset, Vector4 _padding, float _rotation, bool _arrowActive, bool _handActive) =>
        FrameShow(_owner, TransformOf(_entity), _offset, _padding, _rotation, _arrowActive, _handActive);

    public static void Hide(object? _owner)
    {
        CheckUnused();
        if (Get(_owner) is not { } element)
            return;
        elements.Remove(element);
        element.Despawn();
        if (element == active)
            SetActive();
        else
            Refresh();
    }

    public static bool IsPointing => elements.Exists(element => element.MayBeSeen);

    public static FloatingElement? Get(object? _owner) => elements.Find(element => element.Owner == (_owner ?? nobody));

    public static Transform? GetTarget(object? _owner) => Get(_owner)?.Target;

    public static bool DoesExists(object? _owner) => Get(_owner) != null;

    /// <summary>Hides all pointers but the owner's. A hand gives way only to another hand.</summary>
    public static void SetActive(object? _owner)
    {
        if (Get(_owner) is { } element)
            SetActive(element);
    }

    /// <summary>Lets every pointer be seen; of several at one target the first.</summary>
    public static void SetActive()
    {
        active = null;
        foreach (var element in elements)
            element.IsChosen = true;
        Refresh();
    }

    /// <summary>Hides or shows what the owner points with, now and later.</summary>
    public static void SetVisible(object _owner, bool _isVisible)
    {
        if (_isVisible)
            hiddenOwners.Remove(_owner);
        else
            hiddenOwners.Add(_owner);
        if (Get(_owner) is { } element)
            element.IsVisible = _isVisible;
        Refresh();
    }

    /// <summary>Forgets whether the owner's pointers are hidden; the present one stays as it is.</summary>
    public static void ClearVisible(object _owner) => hiddenOwners.Remove(_owner);

    public static bool IsVisible(object _owner) => !hiddenOwners.Contains(_owner);

    /// <summary>Puts away the pointers that have nothing left to point at.</summary>
    internal static void CheckUnused()
    {
        foreach (var element in elements.FindAll(element => !element.IsAlive() || !element.HasTargets()))
        {
            elements.Remove(element);
            if (element.IsAlive())
                element.Despawn();
        }
        if (active != null && !elements.Contains(active))
            SetActive();
    }

    /// <summary>Takes away what the owner shows and, if there is a target, hands out a new pointer.</summary>
    static T? Spawn<T>(object? owner, Transform? target, string template) where T : FloatingElement
    {
        Hide(owner);
        if (!target.IsAlive() || Canvas.OrNull() is not { } canvas)
            return null;
        var element = Pool.FindOrMake(PoolName).Spawn(template, canvas.Transform)?.Get<T>();
        if (element != null)
            element.Owner = owner ?? nobody;
        return element;
    }

    static void Show(FloatingElement element)
    {
        elements.Add(element);
        element.IsVisible = IsVisible(element.Owner);
        SetActive(element);
    }

    static void SetActive(FloatingElement element)
    {
        if (active is TutorialHand && element is not TutorialHand)
            element.IsChosen = false;
        else
        {
            active = element;
            foreach (var other in elements)
                other.IsChosen = other == element;
        }
        Refresh();
    }

    /// <summary>At one target only the first that may be seen is.</summary>
    static void Refresh()
    {
        foreach (var element in elements)
            element.SceneObject.IsOn = elements.Find(other => other.MayBeSeen && other.Target == element.Target) == element;
    }

    static Transform? TransformOf(IObjectGetter? entity) => entity?.GetGameObject()?.Transform;

    /// <summary>Carries an offset that leads away from the middle of a thing beyond its edge.</summary>
    static Vector3 Widen(Vector3 offset, IObjectGetter? entity) =>
        entity is ISizeDefine sized ? Vector3.Max(offset, offset * sized.Size) : offset;
}
