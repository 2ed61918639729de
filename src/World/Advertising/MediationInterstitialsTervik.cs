/*
 * Joins the interstitial manager to a MediationUnit, which does the loading and showing. Once the
 * service is initialised, the unit listens to its events and hands the outcomes to Tell, until
 * OnDestroy ends it.
 */
namespace Tervik.World.Advertising;

/// <summary>Advertisements over the whole screen from the mediation service.</summary>
public sealed class MediationInterstitialsTervik : InterstitialsWrapper
{
    readonly MediationUnit unit;

    public MediationInterstitialsTervik() => unit = new(this, AdFormat.Interstitial, Tell);

    public override string ProviderName => MediationUnit.Name;
    public override string ProviderNameShort => MediationUnit.ShortName;
    public override bool IsReady => unit.IsReady;
    public override bool IsLoading => unit.IsLoading;

    public override void LoadAd(float maxDelay) => unit.Load();

    protected override void Init() => unit.Begin(unit.Listen);

    protected override void Display() => unit.Show();

    protected override void OnDestroy() => unit.End();

    /// <summary>It counts as seen when the player closes it.</summary>
    void Tell(AdEvent what)
    {
        // The unit passes on failures too; they raise nothing here, and the unit plans the next
        // load by itself.
        if (what == AdEvent.Hidden)
            InterShown?.Invoke(true, unit.Network);
    }
}
