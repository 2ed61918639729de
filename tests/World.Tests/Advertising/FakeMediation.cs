namespace Tervik.World.Tests.Advertising;

/// <summary>Fills every place as soon as it is asked, and shows what a test says.</summary>
sealed class FakeMediation : IAdMediation
{
    readonly HashSet<(AdFormat, string)> ready = [];

    public event Action? Initialised;
    public event Action<AdFormat, string, AdEvent>? Happened;

    public List<string> Shown { get; } = [];
    public bool IsTablet => false;

    public void SetKey(string key) { }
    public void Initialise() => Initialised?.Invoke();

    public void Load(AdFormat format, string unitId)
    {
        ready.Add((format, unitId));
        Happened?.Invoke(format, unitId, AdEvent.Loaded);
    }

    public bool IsReady(AdFormat format, string unitId) => format == AdFormat.Banner || ready.Contains((format, unitId));

    public void Show(AdFormat format, string unitId)
    {
        ready.Remove((format, unitId));
        Shown.Add(unitId);
    }

    public string NetworkOf(AdFormat format, string unitId) => "Net";
    public void CreateBanner(string unitId, Color background) => Shown.Add($"place for {unitId}");
    public void HideBanner(string unitId) => Shown.Add($"hidden {unitId}");

    /// <summary>What the player does with the advertisement that was shown last.</summary>
    public void Tell(AdFormat format, params AdEvent[] events)
    {
        foreach (var what in events)
            Happened?.Invoke(format, Shown[^1], what);
    }
}
