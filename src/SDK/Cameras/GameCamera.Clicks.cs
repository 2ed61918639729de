namespace Tervik.SDK.Cameras;

// Taps and long presses, and what they may reach.
partial class GameCamera
{
    /// <summary>May lead a tap to another object, or to none.</summary>
    public delegate void ClickTransfterDelegate(ref Transform? _object, bool _isLongPress);

    /// <summary>The part of a long press from which it is no tap any more.</summary>
    const float LongestTap = 0.2f;

    float longPressProgress;
    bool isCharging;

    /// <summary>Any press, also on the interface; tells whether taps on the map are allowed.</summary>
    public static event Action<bool>? OnPreClick;

    /// <summary>Whether a press on the map counts at all. All have to agree.</summary>
    public static event Func<bool>? OnClickValidate;

    /// <summary>A tap on the map; tells whether taps are allowed.</summary>
    public static event Action<bool>? OnClick;

    public static event ClickTransfterDelegate? ClickTransfer;

    /// <summary>Whether there is something under the pointer to press long. One is enough.</summary>
    public static event Func<bool>? OnClickBeginCharge;

    /// <summary>How far the long press is, 0 to 1.</summary>
    public static event Action<float>? OnClickCharging;
    public static event Action? OnClickCharged;

    /// <summary>The end of every press on the map, and of a long press that is given up before.</summary>
    public static event Action? OnClickEndCharge;

    /// <summary>Hears what the pointer hits on the interface and may take hits away.</summary>
    public static event Action<List<UIHit>, PointerEvent> ClickUITransfer
    {
        add => GraphicRaycasterRestricted.OnRaycast += value;
        remove => GraphicRaycasterRestricted.OnRaycast -= value;
    }

    /// <summary>Seconds that a long press takes.</summary>
    [Designer] public float LongPressDuration { get; set; } = 1;

    /// <summary>Whether a tap on an object may go on, perhaps to another object.</summary>
    public static bool CheckClickAllowed(ref Transform? _transform, bool _isLongPress)
    {
        if (!_transform.IsAlive() || IsRestricted(Restrictions.Clicks) && !AllowedTotal.Contains(_transform.SceneObject))
            return false;
        foreach (var handler in Delegate.EnumerateInvocationList(ClickTransfer))
        {
            handler(ref _transform, _isLongPress);
            if (!_transform.IsAlive())
                return false;
        }
        return true;
    }

    /// <summary>Whether an element of the interface must not answer while the interface is restricted.</summary>
    public static bool CheckUIClickBlocked(SceneObject? _obj, bool _checkChildObjects)
    {
        if (!_obj.IsAlive())
            return true;
        if (AllowedTotal.Contains(_obj))
            return false;
        if (_checkChildObjects)
            foreach (var allowed in AllowedTotal)
                if (allowed.IsAlive() && _obj.Transform.IsUnder(allowed.Transform))
                    return false;
        return true;
    }

    public static bool IsPointerOverUIObject() => UIEvents.IsPointerOverUI;

    static void BlockUI(List<UIHit> hits, PointerEvent pointer) => hits.RemoveAll(hit => CheckUIClickBlocked(hit.Object, true));

    static void Click() => Guard.Raise(OnClick, !IsRestricted(Restrictions.Clicks));

    void BeginCharge()
    {
        longPressProgress = 0;
        isCharging = OnClickBeginCharge.Execute(ExGenericDelegates.FuncMode.Any, false);
    }

    /// <summary>Returns whether the long press is complete.</summary>
    bool Charge()
    {
        if (!isCharging)
            return false;
        longPressProgress = MathF.Min(longPressProgress + Time.Delta / LongPressDuration, 1);
        // Where frames take long, a tap does too.
        if (longPressProgress > MathF.Max(LongestTap, 12 * Time.Delta))
            isClick = false;
        Guard.Raise(OnClickCharging, longPressProgress);
        if (longPressProgress < 1)
            return false;
        isClick = false;
        Guard.Raise(OnClickCharged);
        return true;
    }

    void EndCharge()
    {
        isCharging = false;
        Guard.Raise(OnClickEndCharge);
    }
}
