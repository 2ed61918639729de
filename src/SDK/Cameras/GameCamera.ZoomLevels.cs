namespace Tervik.SDK.Cameras;

partial class GameCamera
{
    /// <summary>A named zoom. Its number is its place in <see cref="ZoomLevels"/>.</summary>
    public enum ZoomLevel : byte { Close, Normal, Far, Swipe, NearClose }

    public sealed class ZoomInfo
    {
        /// <summary>From 0, as near as can be, to 1.</summary>
        [Designer] public float Value { get; set; }

        /// <summary>Whether the zoom comes to rest here after the player has changed it.</summary>
        [Designer] public bool UseForSnapping { get; set; } = true;
    }
}
