/*
 * Shows how full the storage named by StorageTag is. OnPlayerLoaded looks the storage up, called
 * by Init or when a player loads later, and OnStorageUpdate then keeps slider and mode in step
 * with it. The inherited counting gets the storage's own amount in place of the values passed in.
 * Animations and pulses switch icon and panel on; a timer or the end of the colour tween switches
 * them off.
 */
namespace Tervik.World.Gains;

/// <summary>The counter of a whole storage, for everything that lies there. It shows only while something arrives.</summary>
public sealed class StorageIndicator : ResourceIndicator
{
    public enum StorageMode : byte { Normal, Unlimited }

    const float CloseTimeout = 2.5f, FinalPulseTime = 0.8f;

    [Designer] string StorageTag = "";
    [Designer] ModeSwitcher? _modeSwitcher;

    /// <summary>What comes and goes with the icon.</summary>
    [Designer] SceneObject? panel;

    PlayerItems.Storage? targetStorage;
    Routine? closeTimeoutRoutine;

    /// <summary>
    /// Without a switcher it reads Normal and setting it does nothing, even for an unlimited
    /// storage.
    /// </summary>
    public StorageMode mode
    {
        get => (StorageMode)(_modeSwitcher?.Mode ?? 0);
        private set => _modeSwitcher?.Mode = (int)value;
    }

    /// <summary>
    /// Zero until the storage has been looked up.
    /// </summary>
    double Amount => targetStorage?.CurrentAmount ?? 0;

    public void Init(string tag)
    {
        // The tag has to be stored first, as OnPlayerLoaded looks the storage up by it. If no
        // player is loaded yet, that waits for Player.OnLoaded.
        StorageTag = tag;
        if (Player.Current is { Loaded: true } player)
            OnPlayerLoaded(player, false);
    }

    /// <summary>Counts towards what the storage holds, whatever arrives.</summary>
    public override void AnimationStart(object _key, double _targetValue, int _stepCount) => base.AnimationStart(_key, Amount, _stepCount);

    public override void SetValue(double _value)
    {
        SetTargetValue(Amount, 0);
        base.SetValue(Amount);
    }

    public override void IconEnable(bool enable)
    {
        panel?.IsOn = enable;
        base.IconEnable(enable);
    }

    public override void Pulse()
    {
        IconEnable(true);
        base.Pulse();
    }

    public override void FinalPulse()
    {
        IconEnable(true);
        FinalPulse(FinalPulseTime);
    }

    protected override void OnWake()
    {
        base.OnWake();
        VIP.OnVIPBoosterActiveChanged += OnBoosterUpdate;
        PlayerItems.Storage.OnStorageUpdate += OnStorageUpdate;
        Player.OnLoaded += OnPlayerLoaded;
        slider?.Set(0, 0, false);
        Init(StorageTag);
    }

    protected override void OnDestroy()
    {
        // The events are static, so they would go on calling a destroyed indicator.
        VIP.OnVIPBoosterActiveChanged -= OnBoosterUpdate;
        PlayerItems.Storage.OnStorageUpdate -= OnStorageUpdate;
        Player.OnLoaded -= OnPlayerLoaded;
    }

    protected override void OnAnimationStart()
    {
        // A hide still pending from the last animation would switch the icon off in the middle of
        // this one.
        this.StopCoroutine(ref closeTimeoutRoutine);
        IconEnable(true);
    }

    protected override void OnAnimationEnd()
    {
        base.OnAnimationEnd();
        this.StopCoroutine(ref closeTimeoutRoutine);
        closeTimeoutRoutine = this.CallTimeout(() => IconEnable(false), CloseTimeout);
    }

    protected override void ColorTweenerOnFinished()
    {
        base.ColorTweenerOnFinished();
        IconEnable(false);
    }

    void OnPlayerLoaded(Player player, bool firstLoad)
    {
        if (!player.IsCurrent())
            return;
        targetStorage = PlayerItems.Current.GetStorage(StorageTag);
        icon.Sprite = targetStorage.StorageIcon;
        // The field must be set by now, or the check in OnStorageUpdate would turn this call away.
        OnStorageUpdate(targetStorage, null);
    }

    void OnStorageUpdate(PlayerItems.Storage storage, SceneObject? mapObject)
    {
        if (storage != targetStorage)
            return;
        // A storage with 40 of 100 passes 40 and 100; an unlimited one passes 0 in place of its
        // size.
        slider?.Set(storage.CurrentAmount, storage.Unlimited ? 0 : storage.Size.Value, false);
        mode = storage.Unlimited ? StorageMode.Unlimited : StorageMode.Normal;
    }

    void OnBoosterUpdate(VIP.BoosterType boosterType, bool active)
    {
        // Size and limit are read afresh, whichever booster changed.
        if (targetStorage != null)
            OnStorageUpdate(targetStorage, null);
    }
}
