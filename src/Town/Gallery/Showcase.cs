namespace Tervik.Town.Gallery;

/// <summary>
/// Opens a window with something in it: a page of the gallery, and what the tests look at in every shape of the game's window.
/// Every window needs one; it is found by itself.
/// </summary>
public abstract class Showcase
{
    public static IReadOnlyList<Showcase> All => [.. TypeCatalog.Of(typeof(Showcase)).Select(type => (Showcase)Activator.CreateInstance(type)!)];

    public string Name => GetType().Name;

    public abstract void Open();

    protected static Item Some(string item, double count) => new(ItemDatabase.Instance[item], count);
}
