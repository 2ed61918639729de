namespace Tervik.SDK.Configuration;

/// <summary>A configuration asset of which the game has exactly one.</summary>
public abstract class DataAssetInstance<T> : SingleAsset where T : DataAssetInstance<T>
{
    static T? instance;

    static DataAssetInstance() => Statics.OnReset(() => instance = null);

    /// <summary>Null while the registry doesn't list it.</summary>
    public static T? Instance => instance ??= DataManager.Get<T>();
}
