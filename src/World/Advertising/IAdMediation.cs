namespace Tervik.World.Advertising;

public enum AdFormat { Rewarded, Interstitial, Banner }

/// <summary>What becomes of an advertisement.</summary>
public enum AdEvent { Loaded, LoadFailed, FailedToDisplay, Displayed, Clicked, Hidden, RewardReceived }

/// <summary>A service that fills the places for advertisements. It tells everything on the main thread.</summary>
public interface IAdMediation
{
    event Action? Initialised;

    /// <summary>Something happened to the advertisement of a place.</summary>
    event Action<AdFormat, string, AdEvent>? Happened;

    void SetKey(string key);
    void Initialise();

    void Load(AdFormat format, string unitId);
    bool IsReady(AdFormat format, string unitId);
    void Show(AdFormat format, string unitId);

    /// <summary>Whose advertisement was loaded.</summary>
    string? NetworkOf(AdFormat format, string unitId);

    /// <summary>Makes the place for a banner in the middle of the upper edge.</summary>
    void CreateBanner(string unitId, Color background);
    void HideBanner(string unitId);
    bool IsTablet { get; }
}

/// <summary>The service at work; null while there is none.</summary>
public static class AdMediation
{
    static AdMediation() => Statics.OnReset(() => Current = null);

    public static IAdMediation? Current { get; set; }
}
