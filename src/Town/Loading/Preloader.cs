using System.Globalization;

namespace Tervik.Town.Loading;

/// <summary>The first picture. It covers the change to the town until that has loaded and its player is there, gives hints meanwhile, then fades.</summary>
public sealed class Preloader : Component
{
    const float BarFadeIn = 1 / 3f, FadeOut = 1, LastStretch = 1;

    /// <summary>How much of the way to its goal the bar goes in a step, and how long a step is.</summary>
    const float Eagerness = 0.75f, Step = 0.02f;

    const int ObjectsAtOnce = 7;
    const float ObjectsPause = 0.01f;

    /// <summary>The scene of the town.</summary>
    [Designer(Names = typeof(SceneTemplate))] public string RoomName { get; set; } = "town";
    [Designer] Text LoadingText = null!;
    [Designer] Slider Progressbar = null!;
    [Designer] Text percentText = null!;
    [Designer] Transform? LoadingIcon;
    [Designer] SceneObject Background = null!;
    [Designer] CanvasGroup AlphaCanvas = null!;
    [Designer] CanvasGroup AlphaProgressbar = null!;

    /// <summary>From hint to hint, in seconds.</summary>
    [Designer] float deltaTime = 8;
    [Designer] List<StringLocale> LoadingMessages = [];
    [Designer] StringLocale DefaultLoadMessage = new();

    /// <summary>They appear one after the other, each time in another order.</summary>
    [Designer] List<SceneObject> additionalObjects = [];

    /// <summary>Says that the town can't be loaded.</summary>
    [Designer] SceneObject failure = null!;

    readonly double start = Time.RealNow;
    SceneLoading? loader;
    Routine? animation;
    /// <summary>The furthest that loading has come. Work that turns up meanwhile doesn't turn the bar back.</summary>
    float reached;
    bool finalizeLoad;
    bool isFirstLoad = true;

    public void Quit() => App.Quit();

    protected override void OnWake()
    {
        Statistics.SetEvent(StatEvent.PRELOAD, (string?[]?)null);
        foreach (var thing in additionalObjects)
            thing.IsOn = false;
        Player.OnBeforeLoad += PlayerOnOnBeforeLoad;
        Player.OnAfterLoaded += PlayerOnOnAfterLoaded;
        AlphaProgressbar.Alpha = 0;
    }

    /// <summary>Only now are all objects of the first scene awake, so that this one can leave it.</summary>
    protected override void OnStart()
    {
        SceneObject.MoveTo(Scenes.Lasting);
        Run(LoadAdditionalObjects());
        Begin();
    }

    protected override void OnDestroy()
    {
        Player.OnBeforeLoad -= PlayerOnOnBeforeLoad;
        Player.OnAfterLoaded -= PlayerOnOnAfterLoaded;
    }

    /// <summary>A load that begins while the screen fades brings it back until that has ended too.</summary>
    void PlayerOnOnBeforeLoad(Player player, bool firstLoad)
    {
        finalizeLoad = false;
        if (!isFirstLoad && !firstLoad)
            Begin();
    }

    void PlayerOnOnAfterLoaded(Player player, bool firstLoad) => (finalizeLoad, isFirstLoad) = (true, false);

    void Begin()
    {
        animation?.Stop();
        animation = Run(UpdateAnim());
        Run(CheckErrors(animation));
    }

    IEnumerator UpdateAnim()
    {
        (AlphaCanvas.Alpha, AlphaCanvas.CatchesPointer, AlphaProgressbar.Alpha) = (1, true, 0);
        (Progressbar.Value, percentText.Value, reached) = (0, "0%", 0);
        var hints = LoadingMessages.ToList();
        RefreshMessage(hints);
        yield return null;
        loader ??= Assets.Get<SceneTemplate>(RoomName).Load();
        var nextHint = Time.RealNow + deltaTime;
        for (var passed = 0f; !finalizeLoad; passed += Time.RealDelta)
        {
            AlphaProgressbar.Alpha = MathF.Min(1, passed / BarFadeIn);
            if (Time.RealNow >= nextHint)
            {
                RefreshMessage(hints);
                nextHint = Time.RealNow + deltaTime;
            }
            if (LoadingIcon != null)
                LoadingIcon.LocalScale = new(1 + 0.04f * MathF.Sin(passed));
            if (loader.HasFailed)
                yield break;
            if (!loader.IsDone)
                ShowProgress(loader.Progress * loader.Progress);
            else
                FinishBar();
            yield return null;
        }
        FinishBar();
        AlphaProgressbar.Alpha = 1;
        yield return null;
        yield return Wait.Until(() => !PlayerEntities.Loading);
        yield return FadeAway();
    }

    IEnumerator FadeAway()
    {
        AlphaCanvas.CatchesPointer = false;
        while ((AlphaCanvas.Alpha = MathF.Max(0, AlphaCanvas.Alpha - Time.RealDelta / FadeOut)) > 0)
            yield return null;
        Background.IsOn = false;
        var seconds = Math.Round(Time.RealNow - start, 2).ToString(CultureInfo.InvariantCulture);
        Statistics.SetEvent(StatEvent.PRELOAD_COMPLETED, $"{seconds}s");
        SceneObject.Destroy();
    }

    /// <summary>The screen leaves whatever happens on it, as long as there is a town behind it.</summary>
    IEnumerator CheckErrors(Routine watched)
    {
        yield return watched;
        if (watched != animation || AlphaCanvas.Alpha <= 0)
            yield break;
        (finalizeLoad, isFirstLoad) = (true, false);
        yield return Wait.Until(() => loader is not { IsDone: false, HasFailed: false });
        if (loader is { IsDone: true })
            yield return FadeAway();
        else
            Fail();
    }

    void Fail()
    {
        failure.IsOn = true;
        // There is nothing left to hurry for.
        Get<Curtain>()!.IsEnabled = false;
    }

    IEnumerator LoadAdditionalObjects()
    {
        var waiting = ExList.Shuffle(additionalObjects.ToList());
        for (var i = 0; i < waiting.Count; i++)
        {
            waiting[i].IsOn = true;
            if (i % ObjectsAtOnce == ObjectsAtOnce - 1)
                yield return Wait.RealSeconds(ObjectsPause);
        }
    }

    void RefreshMessage(List<StringLocale> hints)
    {
        var hint = hints.GetRandom(DefaultLoadMessage);
        hints.Remove(hint!);
        LoadingText.Value = hint?.Text ?? "";
    }

    void ShowProgress(float progress)
    {
        reached = MathF.Max(reached, progress);
        Progressbar.Value = float.Lerp(Progressbar.Value, reached, 1 - MathF.Pow(1 - Eagerness, Time.RealDelta / Step));
        percentText.Value = $"{(int)(reached * 100)}%";
    }

    void FinishBar()
    {
        if (percentText.Value == "100%")
            return;
        Progressbar.SetAnimated(1, LastStretch, Ease.Smooth);
        percentText.Value = "100%";
    }
}
