namespace Tervik.SDK.Plugins;

/// <summary>The account of a build at the service that tells from which advertisement a player came.</summary>
public sealed class BundleDataAttribution : BundleData
{
    [Designer] public string devKey { get; private set; } = "";
    [Designer] public string appID { get; private set; } = "";
}
