/*
 * Outlives the change of scene: Load starts the next scene, fills the bar until WelcomePlayer has
 * set its flag, fades the veil and destroys the screen. The time from waking to destruction goes
 * to the statistics.
 */
namespace Tervik.Town.Boot;

/// <summary>Covers the change to another scene until that has loaded and its player is there, then fades.</summary>
public sealed class LoadingScreen : Component
{
    const float FadeTime = 0.25f;

    [Designer] string scene = "town";
    [Designer] RectTransform filling = null!;
    [Designer] Text percent = null!;
    [Designer] CanvasGroup veil = null!;
    [Designer] UILocale hint = null!;
    [Designer] List<StringLocale> hints = [];

    double start;
    bool isPlayerThere;

    protected override void OnWake()
    {
        start = Time.RealNow;
        Statistics.SetEvent(StatEvent.PRELOAD, (string?[]?)null);
    }

    protected override void OnStart()
    {
        // Load runs on this component, so the screen must not vanish with the scene it came from.
        SceneObject.MoveTo(Scenes.Lasting);
        if (hints.Count > 0)
            hint.LocaleTag = hints[Chance.Range(0, hints.Count)].Tag!;
        // Subscribed before loading starts, so that the player's arrival isn't missed.
        Player.OnAfterLoaded += WelcomePlayer;
        Run(Load());
    }

    protected override void OnDestroy()
    {
        Player.OnAfterLoaded -= WelcomePlayer;
        Statistics.SetEvent(StatEvent.PRELOAD_COMPLETED, $"{Math.Round(Time.RealNow - start, 2)}s");
    }

    void WelcomePlayer(Player player, bool isFirst) => isPlayerThere = true;

    IEnumerator Load()
    {
        Show(0);
        yield return null;
        var loading = Scenes.Load(scene);
        for (var shown = 0f; shown < 0.95f;)
        {
            // Without the player the goal is at most 0.9, so the loop can't reach 0.95 and end
            // before he is there.
            var goal = isPlayerThere ? 1 : loading.Progress * 0.9f;
            // Closes a share of the gap that depends on time and not on the frame rate: about 63%
            // in 25 milliseconds.
            Show(shown += (goal - shown) * (1 - MathF.Exp(-40 * Time.RealDelta)));
            yield return null;
        }
        Show(1);
        // The game can be touched while the veil is still fading.
        veil.CatchesPointer = false;
        for (var left = 1f; left > 0; left -= Time.RealDelta / FadeTime)
        {
            veil.Alpha = left;
            yield return null;
        }
        SceneObject.Destroy();
    }

    void Show(float progress)
    {
        // The bar never gets shorter than 6%, while the text tells the real progress.
        filling.AnchorMax = filling.AnchorMax with { X = MathF.Max(progress, 0.06f) };
        percent.Value = $"{progress * 100:0}%";
    }
}
