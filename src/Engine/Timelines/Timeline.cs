namespace Tervik.Engine.Timelines;

/// <summary>A scripted scene: what happens to whom and when.</summary>
public sealed class Timeline : Asset
{
    [Designer] public List<TimelineTrack> Tracks { get; set; } = [];

    /// <summary>In seconds; up to the end of the last clip when not given.</summary>
    [Designer]
    public float Length
    {
        get => field > 0 ? field : Tracks.SelectMany(track => track.Clips).Select(clip => clip.End).DefaultIfEmpty().Max();
        set;
    }
}
