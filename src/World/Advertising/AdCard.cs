using System.Globalization;

namespace Tervik.World.Advertising;

/// <summary>
/// Stands in for a mediation service where there is none: a card with a countdown, and a reward for whoever waits.
/// It is seen only when the build has places for videos.
/// </summary>
public sealed class AdCard : WindowBase, IAdMediation
{
    readonly HashSet<string> ready = [];

    [Designer] Text countdown = null!;

    /// <summary>Seconds until the reward.</summary>
    [Designer] int seconds = 5;

    string shown = "";

    public event Action? Initialised;
    public event Action<AdFormat, string, AdEvent>? Happened;

    public bool IsTablet => false;

    public override void Initialize()
    {
        base.Initialize();
        AdMediation.Current = this;
    }

    public void SetKey(string key) { }

    void IAdMediation.Initialise() => Delay.Call(() => Initialised?.Invoke());

    /// <summary>There is a card for every video, but nothing for other places.</summary>
    public void Load(AdFormat format, string unitId) => Delay.Call(() =>
    {
        if (format == AdFormat.Rewarded)
            ready.Add(unitId);
        Happened?.Invoke(format, unitId, format == AdFormat.Rewarded ? AdEvent.Loaded : AdEvent.LoadFailed);
    });

    public bool IsReady(AdFormat format, string unitId) => format == AdFormat.Rewarded && ready.Contains(unitId);

    public void Show(AdFormat format, string unitId)
    {
        ready.Remove(unitId);
        shown = unitId;
        if (!OpenForced())
            Happened?.Invoke(format, unitId, AdEvent.FailedToDisplay);
    }

    public string NetworkOf(AdFormat format, string unitId) => "Card";

    public void CreateBanner(string unitId, Color background) { }

    public void HideBanner(string unitId) { }

    protected override void OnOpen() => Run(CountDown());

    protected override void OnClose() => Happened?.Invoke(AdFormat.Rewarded, shown, AdEvent.Hidden);

    IEnumerator CountDown()
    {
        for (var left = seconds; left > 0; left--)
        {
            countdown.Value = left.ToString(CultureInfo.InvariantCulture);
            yield return Wait.Seconds(1);
        }
        countdown.Value = "";
        Happened?.Invoke(AdFormat.Rewarded, shown, AdEvent.RewardReceived);
    }
}
