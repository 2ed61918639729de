namespace Tervik.Town.Ruins;

/// <summary>Remembers which pieces were ever found and what was put together from them.</summary>
public interface ILaboratory
{
    int CollectedItemsCount { get; }

    bool IsCollected(ItemData piece);

    /// <summary>Whether something was put together that hasn't been built yet.</summary>
    bool IsCollected(EntityData decor);

    /// <summary>One more has been put together.</summary>
    void AddCollectionsDecor(int decorId);

    /// <summary>The definitions of the places where pieces of a collection are found.</summary>
    IEnumerable<EntityData> SourcesOf(EntityCollectionDecor decor);
}
