namespace Tervik.Engine.Content;

/// <summary>The place of an asset that is made when it is first wanted.</summary>
sealed class Slot(Type type, string id, Entry? entry, Func<Asset> make)
{
    Asset? asset;

    public Type Type => type;
    public string Id => id;
    public Entry? Entry => entry;

    /// <summary>Whether other templates build on it; then it may leave something for them to fill in.</summary>
    public bool IsBase { get; set; }

    public Asset Asset => asset ??= make();
}
