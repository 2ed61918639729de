namespace Tervik.Town.Controls;

/// <summary>Shows a video for a reward. Whoever doesn't watch it to the end is told why he gets none.</summary>
static class RewardVideo
{
    public static void Watch(string actionId, Action onWatched, Action? onSkipped = null) => AdsTervik.ShowRewardVideo(wasWatched =>
    {
        if (wasWatched)
        {
            onWatched();
            return;
        }
        SoaringText.Show("ads_skipped".Localize(), 1);
        onSkipped?.Invoke();
    }, actionId);
}
