namespace Tervik.SDK.Configuration;

/// <summary>The root of all configuration: it lists every asset of which the game has exactly one.</summary>
public sealed class DataManager : Asset, IChecked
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
        cachedAssets ??= AllAssets.DistinctBy(asset => asset.GetType()).ToDictionary(asset => asset.GetType());
        return cachedAssets.GetValueOrDefault(type);
    }

    public static T? Get<T>() where T : Asset => (T?)Get(typeof(T));

    /// <summary>Others may have asked before its list was filled in.</summary>
    public override void OnLoad() => (instance, cachedAssets) = (this, null);

    IEnumerable<string> IChecked.FindMistakes()
    {
        foreach (var same in allAssets.GroupBy(asset => asset.GetType()).Where(group => group.Count() > 1))
            yield return $"\"allAssets\" has {same.Count()} of the kind {same.Key.Name}, but there is only one in the game";
        foreach (var asset in Assets.All<SingleAsset>().Except(allAssets))
            yield return $"\"allAssets\" lacks \"{asset.Name}\"";
    }
}
