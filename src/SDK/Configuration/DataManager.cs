namespace Tervik.SDK.Configuration;

/// <summary>The root of all configuration: it lists every asset of which the game has exactly one.</summary>
public sealed class DataManager : Asset
{
    public const string ManagerFilename = "DataManager";

    static DataManager? instance;
    static Dictionary<Type, Asset>? cachedAssets;

    [Designer] Asset[] allAssets = [];
    [Designer] BundleManager? bundles;

    static DataManager() => Statics.OnReset(() => (instance, cachedAssets) = (null, null));

    public DataManager() { }

    /// <summary>A registry made by code; <see cref="OnLoad"/> puts it in place.</summary>
    public DataManager(params Asset[] allAssets) => this.allAssets = allAssets;

    public static DataManager? Instance => instance ??= Assets.Find<DataManager>(ManagerFilename);

    public static Asset[] AllAssets => Instance?.allAssets ?? [];

    public static BundleManager? Bundles => Instance?.bundles;

    /// <summary>The asset of exactly this class; one of a derived class is another asset.</summary>
    public static Asset? Get(Type type)
    {
        if (Instance == null)
            return null;
        cachedAssets ??= AllAssets.ToDictionary(asset => asset.GetType());
        return cachedAssets.GetValueOrDefault(type);
    }

    public static T? Get<T>() where T : Asset => (T?)Get(typeof(T));

    public override void OnLoad() => instance = this;
}
