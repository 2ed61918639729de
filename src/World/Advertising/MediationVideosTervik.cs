/*
 * Joins the video manager to a MediationUnit, which loads, shows and listens to the service. Tell
 * turns the unit's outcomes into VideoShown, true only for a reward. A reward followed by closing
 * therefore raises it twice, first true and then false; AdsTervik settles the request on the first
 * and reports the second as a double call.
 */
namespace Tervik.World.Advertising;

/// <summary>Videos from the mediation service.</summary>
public sealed class MediationVideosTervik : VideoAdsWrapper
{
    const string Version = "3.1.14";

    readonly MediationUnit unit;

    public MediationVideosTervik() => unit = new(this, AdFormat.Rewarded, Tell);

    public override string ProviderName => MediationUnit.Name;
    public override string ProviderNameShort => MediationUnit.ShortName;
    public override bool IsReady => unit.IsReady;
    public override bool IsLoading => unit.IsLoading;

    public override void LoadAd(float maxDelay) => unit.Load();

    public override bool LaunchPadTest()
    {
        // Checked in this order because the later tests read data, which may be null; only the
        // first gap found is logged.
        var gap = data == null ? "empty data" : data.companyID == "" ? "empty companyID" : data.placementID == "" ? "empty placementID" : null;
        if (gap != null)
            Log.Error($"{gap} in {ProviderName}");
        else
            Log.Info($"{ProviderName} is ok v.{Version}");
        return gap == null;
    }

    protected override void Init() => unit.Begin(unit.Listen);

    protected override void Display() => unit.Show();

    protected override void OnDestroy() => unit.End();

    void Tell(AdEvent what)
    {
        // Whoever waits for a video has to hear of it also when it can't be shown.
        if (what is AdEvent.RewardReceived or AdEvent.Hidden or AdEvent.FailedToDisplay)
            VideoShown?.Invoke(what == AdEvent.RewardReceived, unit.Network);
        if (what == AdEvent.Hidden)
            VideoError?.Invoke("no_answer", unit.Network);
    }
}
