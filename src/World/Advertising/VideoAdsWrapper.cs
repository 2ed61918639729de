namespace Tervik.World.Advertising;

/// <summary>A source of videos that the player watches for a reward.</summary>
public abstract class VideoAdsWrapper : AdBase
{
    /// <summary>Whether it was watched to the end, and whose it was.</summary>
    public Action<bool, string>? VideoShown { get; set; }
    public Action<string, string>? VideoError { get; set; }

    /// <summary>Looks over its own settings; false when something is missing.</summary>
    public virtual bool LaunchPadTest()
    {
        Log.Info($"{ProviderName} have no any test.");
        return true;
    }

    protected override void Fail() => VideoShown?.Invoke(false, UnknownNetwork);
}

/// <summary>A source of advertisements that fill the screen.</summary>
public abstract class InterstitialsWrapper : AdBase
{
    /// <summary>Whether it was seen, and whose it was.</summary>
    public Action<bool, string>? InterShown { get; set; }

    protected override void Fail() => InterShown?.Invoke(false, UnknownNetwork);
}

/// <summary>A source of strips along the edge of the screen.</summary>
public abstract class BannersWrapper : AdBase
{
    /// <summary>Raised with the height of the banner.</summary>
    public Action<float>? BannerShown { get; set; }
    public Action? BannerHidden { get; set; }

    public abstract Vector2 Size { get; }

    public abstract void Hide();
}
