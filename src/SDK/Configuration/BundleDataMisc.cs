namespace Tervik.SDK.Configuration;

/// <summary>Free texts of a build.</summary>
public sealed class BundleDataMisc : BundleData
{
    [Designer] public List<string> parameterList { get; private set; } = [];
}
