namespace Tervik.SDK.BannerRouter;

/// <summary>A small picture of another game that looks in now and then while nobody is busy.</summary>
public sealed class BannerRouterButton : BannerButton
{
    const int ShortestDelay = 10;

    /// <summary>Seconds for which it stays.</summary>
    [Designer] int rotationPeriod = 8;

    /// <summary>Seconds until it comes for the first time, and from one time to the next.</summary>
    [Designer] int firstShowDelay = 15;
    [Designer] int delayPeriod = 30;

    /// <summary>Lets what is seen of it appear and leave.</summary>
    [Designer] Tween scaler = null!;

    protected override void OnWake()
    {
        base.OnWake();
        scaler.SceneObject.IsOn = false;
        if (BannerRouter.Initialized)
            Begin();
        else
            BannerRouter.OnInitialized += Begin;
    }

    protected override void OnDestroy()
    {
        BannerRouter.OnInitialized -= Begin;
        Delay.RemoveQueue(this);
    }

    void Begin()
    {
        BannerRouter.OnInitialized -= Begin;
        StartTimer(firstShowDelay);
    }

    void StartTimer(int seconds) => Delay.CallInQueueLate(ShowIcon, this, seconds, null, Delay.Priority.Normal);

    void ShowIcon()
    {
        BannerRouter.GetRandomIcon(out var game, out var promo);
        if (promo == null)
            StartTimer(Math.Max(delayPeriod, ShortestDelay));
        else
            Delay.Queue.CallInQueue(this, () => Delay.Coroutine(Show(game!, promo)), Delay.Priority.Normal);
    }

    IEnumerator Show(GamePromo game, LoadedPromo promo)
    {
        while (GameCamera.currentRestrictions != 0)
            yield return Wait.Seconds(1);
        scaler.SceneObject.IsOn = true;
        scaler.Play(forward: true);
        Init(game, promo);
        Statistics.SetEvent(StatEvent.ICON_SHOW, promo.Name);
        yield return Wait.Seconds(rotationPeriod);
        scaler.Play(forward: false);
        yield return Wait.Until(() => !scaler.IsAlive() || !scaler.IsEnabled);
        if (!scaler.IsAlive())
            yield break;
        StartTimer(delayPeriod);
        scaler.SceneObject.IsOn = false;
        promo.UnTexture();
    }
}
