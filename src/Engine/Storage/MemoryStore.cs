namespace Tervik.Engine.Storage;

/// <summary>Keeps preferences without a disk. A test hands the same store to the next run.</summary>
public sealed class MemoryStore : IPreferencesStore
{
    IReadOnlyDictionary<string, string> kept = new Dictionary<string, string>();

    public Dictionary<string, string> Load() => new(kept);
    public void Save(IReadOnlyDictionary<string, string> values) => kept = values;
    public void Finish() { }
}
