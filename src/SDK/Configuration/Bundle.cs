namespace Tervik.SDK.Configuration;

/// <summary>What one build of the game sets for its store and services.</summary>
public sealed class Bundle : Asset
{
    [Designer] List<BundleData> data = [];

    /// <summary>The identifier of the application.</summary>
    [Designer] public string BundleName { get; private set; } = "";
    [Designer] public PlatformType Platform { get; private set; }

    public T? GetData<T>() where T : BundleData => data.OfType<T>().FirstOrDefault();

    public override void OnLoad()
    {
        foreach (var block in data)
            block.Owner = this;
    }
}

/// <summary>A block of settings in a bundle, for one service.</summary>
public abstract class BundleData : Asset
{
    public Bundle Owner { get; internal set; } = null!;
}
