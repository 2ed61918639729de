namespace Tervik.Town.Scenery;

/// <summary>Leads a picture through some colours, and lets it move now and then.</summary>
public sealed class ColorChanger : Component
{
    const int ShortestPause = 5, LongestPause = 30;

    [Designer] List<Color> Colors = [];

    /// <summary>Seconds for each colour.</summary>
    [Designer] int timer = 1;

    [Designer] Graphic image = null!;
    [Designer] ClipPlayer? animation;

    int cno;
    float untilColor, untilAnimation;

    protected override void OnFrame()
    {
        if (Colors.Count > 0 && (untilColor -= Time.Delta) < 0)
        {
            cno = (cno + 1) % Colors.Count;
            untilColor = timer;
            image.Color = Colors[cno];
        }
        if ((untilAnimation -= Time.Delta) < 0)
        {
            untilAnimation = Chance.Range(ShortestPause, LongestPause);
            animation?.Play(animation.Usual);
        }
    }
}
