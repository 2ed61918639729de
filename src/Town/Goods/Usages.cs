namespace Tervik.Town.Goods;

/// <summary>Finds which definitions refer to which. Each collector knows one kind of reference.</summary>
public sealed class Usages : DataAssetInstance<Usages>
{
    [Designer] UsageCollector[] collectors = [];

    /// <summary>What a definition refers to.</summary>
    public static List<T> FindReferenced<T>(DatabaseEntry referenced) where T : DatabaseEntry
    {
        var results = new List<DatabaseEntry>();
        foreach (var collector in Instance?.collectors ?? [])
            collector.FindReferenced(referenced, results);
        return [.. results.OfType<T>()];
    }

    /// <summary>What refers to a definition.</summary>
    public static List<T> FindReferencing<T>(DatabaseEntry referencer) where T : DatabaseEntry
    {
        var results = new List<DatabaseEntry>();
        foreach (var collector in Instance?.collectors ?? [])
            collector.FindReferencing(referencer, results);
        return [.. results.OfType<T>()];
    }
}

public abstract class UsageCollector : Asset
{
    public abstract void FindReferencing(DatabaseEntry referencer, List<DatabaseEntry> results);

    public abstract void FindReferenced(DatabaseEntry referenced, List<DatabaseEntry> results);
}
