/*
 * Passes the events of videos and interstitials on to Statistics. Report drops whatever wasn't OK;
 * errors carry no such flag and are sent with true. A second call of SubscribeEvents would report
 * everything twice.
 */
namespace Tervik.World.Advertising;

/// <summary>Reports the advertisements that were seen.</summary>
public static class AdEvents
{
    /// <summary>Runs once after the first scene has loaded.</summary>
    public static void SubscribeEvents()
    {
        AdsTervik.OnVideoShown += (isOK, tag, network) => Report(isOK, StatEvent.AD, tag, network);
        // A total of 12 is sent as "AD12".
        AdsTervik.OnTotalAdsWatched += total => Statistics.SetEvent(StatEvent.EVENT, FormattableString.Invariant($"AD{total}"));
        AdsTervik.OnVideoError += (error, network) => Report(true, StatEvent.AD_FAIL, error, network);
        InterstitialsTervik.OnInterShown += (isOK, window, network) => Report(isOK, StatEvent.INTER, window, network);
    }

    static void Report(bool isOK, StatEvent what, params string[] data)
    {
        if (isOK)
            Statistics.SetEvent(what, data);
    }
}
