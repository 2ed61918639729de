/*
 * Shows a video at intervals. TryLaunchVideo() runs on each clock tick, counts the shared timer
 * down and, at zero, starts the cooldown again or, without loaded content, looks again after
 * VideoRetry.
 */
namespace Tervik.World.OfferWall;

partial class OfferWallTervik
{
    const int FirstVideo = 180, VideoRetry = 30;

    static IOfferPlacement? video;

    /// <summary>Seconds until the next video.</summary>
    static int timer = FirstVideo;

    [Designer] string VideoPlacementName = "Banner";

    /// <summary>Seconds.</summary>
    [Designer] int videoCooldown = 360;

    void TryLaunchVideo()
    {
        if (--timer > 0)
            return;
        if (video is not { IsContentReady: true })
        {
            timer = VideoRetry;
            return;
        }
        timer = videoCooldown;
        if (Player.Current.level > minLevel)
            video.ShowContent();
    }
}
