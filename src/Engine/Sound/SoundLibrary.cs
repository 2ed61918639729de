namespace Tervik.Engine.Sound;

/// <summary>All sounds by name. Their texts are read and checked at once, their samples are made when they are first played.</summary>
public sealed class SoundLibrary
{
    /// <summary>The file with the instruments that every sound may play.</summary>
    const string Instruments = "instruments";

    readonly Dictionary<string, AudioClip> clips = [];
    Dictionary<string, InstrumentTone[]> instruments = [];

    /// <param name="texts">The sounds' texts by file path.</param>
    /// <param name="errors">Takes everything that has to be mended.</param>
    public SoundLibrary(IEnumerable<(string Path, byte[] Json)> texts, ICollection<ContentError> errors)
    {
        foreach (var (path, json) in texts.OrderByDescending(text => NameOf(text.Path) == Instruments))
            if (Entry.Read(path, json, errors) is { } root)
                ContentError.Catch(path, errors, () => Read(path, root, errors));
    }

    public IReadOnlyCollection<AudioClip> Clips => clips.Values;

    public AudioClip this[string name] =>
        clips.TryGetValue(name, out var clip) ? clip : throw new KeyNotFoundException($"There is no sound \"{name}\".");

    void Read(string path, Entry root, ICollection<ContentError> errors)
    {
        var reader = new SoundReader(path, instruments, errors);
        var name = NameOf(path);
        if (name == Instruments)
            instruments = reader.ReadInstruments(root);
        else if (reader.ReadScore(root) is { } score && !clips.TryAdd(name, new(name, score)))
            errors.Add(new(path, 1, $"there is another sound \"{name}\""));
    }

    static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}
