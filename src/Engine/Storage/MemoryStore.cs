namespace Tervik.Engine.Storage;

/// <summary>Keeps preferences without a disk. A test hands the same store to the next run.</summary>
public sealed class MemoryStore : IPreferencesStore
{
    IReadOnlyDictionary<string, Lazy<string>> kept = new Dictionary<string, Lazy<string>>();

    public Dictionary<string, string> Load() => kept.ToDictionary(pair => pair.Key, pair => pair.Value.Value);
    public void Save(IReadOnlyDictionary<string, Lazy<string>> values) => kept = values;
    public void Finish() { }
}
