/*
 * Sorts JSON files into assets, ready-made slots and errors. The constructor does the work: models
 * and sounds go to libraries of their own and the fingerprint is measured, each in the background,
 * while the other files are parsed and their entries split into texts and additions. Additions are
 * joined once all texts are known. Mistakes in an entry are gathered in one list instead of thrown
 * on, so that one bad asset doesn't hide the rest.
 */
using System.Security.Cryptography;
using System.Text;

namespace Tervik.Engine.Content;

/// <summary>The texts of a content folder, read once. Any number of runs can begin with them.</summary>
public sealed class ContentFiles
{
    public static readonly ContentFiles None = new([]);

    static readonly Lazy<ContentFiles> shipped = new(() => Read(FindFolder()));

    readonly List<ContentError> errors = [];
    readonly List<Entry> additions = [];

    /// <param name="texts">The files by their path below the content folder.</param>
    public ContentFiles(IEnumerable<(string Path, byte[] Json)> texts)
    {
        var files = texts.ToArray();
        var fingerprint = Task.Run(() => MeasureFingerprint(files));
        // The innermost folder called models or sounds decides: "items/sounds/models/a.json" goes
        // to the models. A file below neither gets the key "" and is read as ordinary assets. The
        // file's own name is cut off first.
        var folders = files.ToLookup(text => text.Path.Split('/')[..^1].LastOrDefault(folder => folder is "models" or "sounds") ?? "", text => (text.Path, text.Json));
        // Each task writes to a list of its own, as List doesn't bear several threads at once.
        // Read them only after Result has waited for the task.
        var (modelErrors, soundErrors) = (new List<ContentError>(), new List<ContentError>());
        var models = Task.Run(() => new ModelLibrary(Shown(folders["models"]), modelErrors));
        var sounds = Task.Run(() => new SoundLibrary(Shown(folders["sounds"]), soundErrors));
        foreach (var (path, file) in ReadAll([.. folders[""]]))
            Add(file, Path.ChangeExtension(path, null));
        // Runs after all files were added, so an addition may stand in a file that comes before
        // its target's.
        foreach (var addition in additions)
            Try(addition, () => Additions.Join(Texts, addition));
        var icons = new IconAtlas();
        Ready =
        [
            .. models.Result.Models.Select(model => new Slot(typeof(Model), model.Id, null, () => model)),
            .. models.Result.Models.Select(model => new Slot(typeof(Sprite), model.Id, null, () => icons.Add(model))),
            .. models.Result.Models.Select(model => $"front/{model.Id}").Zip(models.Result.Models, (name, model) => new Slot(typeof(Sprite), name, null, () => icons.AddFront(model, name))),
            .. models.Result.Models.Select(model => new Slot(typeof(Texture), model.Id, null, () => IconPainter.PaintTile(model))),
            .. sounds.Result.Clips.Select(clip => new Slot(typeof(AudioClip), clip.Id, null, () => clip)),
            .. Font.Names.Select(name => new Slot(typeof(Font), name, null, () => Font.Named(name))),
        ];
        errors.AddRange([.. modelErrors, .. soundErrors]);
        Fingerprint = fingerprint.Result;
        // Most models are soon in sight.
        if (errors.Count == 0)
            Task.Run(() => Parallel.ForEach(models.Result.Models, model => _ = model.Parts));
    }

    /// <summary>The game's own content.</summary>
    public static ContentFiles Shipped => shipped.Value;

    public IReadOnlyList<ContentError> Errors => errors;

    /// <summary>Differs as soon as a letter of the content or the program itself does.</summary>
    public string Fingerprint { get; }

    internal List<AssetText> Texts { get; } = [];

    /// <summary>Models, sounds and fonts, which have formats of their own and never change.</summary>
    internal IReadOnlyList<Slot> Ready { get; }

    /// <summary>The content folder beside the program or above it.</summary>
    public static string FindFolder()
    {
        // Asks for content/models, so that a folder merely called content is passed over.
        // GetDirectoryName gives null above the root, which ends the loop.
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (Directory.Exists(Path.Combine(folder, "content", "models")))
                return Path.Combine(folder, "content");
        throw new DirectoryNotFoundException("There is no folder \"content\" beside the program or above it.");
    }

    public static ContentFiles Read(string folder) => new(
        Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .Select(path => (Path.GetRelativePath(folder, path).Replace('\\', '/'), File.ReadAllBytes(path))));

    static string Shown(string path) => "content/" + path;

    static IEnumerable<(string Path, byte[] Json)> Shown(IEnumerable<(string Path, byte[] Json)> texts) => texts.Select(text => (Shown(text.Path), text.Json));

    static string MeasureFingerprint((string Path, byte[] Json)[] files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var assembly in TypeCatalog.Assemblies)
            hash.AppendData(assembly.ManifestModule.ModuleVersionId.ToByteArray());
        foreach (var (path, json) in files)
        {
            // Path and length go in before the bytes, so that text moved from the end of one file
            // to the start of the next still changes the hash. The order of the files counts too;
            // Read keeps it steady by sorting.
            hash.AppendData(Encoding.UTF8.GetBytes($"{path} {json.Length} "));
            hash.AppendData(json);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    /// <summary>The files without errors in their JSON, in the same order.</summary>
    List<(string Path, Entry Entry)> ReadAll((string Path, byte[] Json)[] files)
    {
        // Each turn of the loop fills only its own place and its own list, so no lock is needed
        // and errors come out in the order of the files, whichever is parsed first.
        var read = new (Entry? Entry, List<ContentError> Errors)[files.Length];
        Parallel.For(0, files.Length, i =>
        {
            var mistakes = new List<ContentError>();
            read[i] = (Entry.Read(Shown(files[i].Path), files[i].Json, mistakes), mistakes);
        });
        errors.AddRange(read.SelectMany(file => file.Errors));
        return [.. files.Zip(read).Where(pair => pair.Second.Entry != null).Select(pair => (pair.First.Path, pair.Second.Entry!))];
    }

    /// <summary>A file holds one asset, which has its name, or a list. There only one may do without an id of its own.</summary>
    void Add(Entry file, string id)
    {
        var assets = (file.IsList ? file.Items : [file]).ToLookup(entry => entry[Additions.Key] != null);
        additions.AddRange(assets[true]);
        // Additions don't count here. With ids on two of three assets the count is 1 and the third
        // takes the file's name; with an id on only one it is 2, and ReadText rejects both others.
        var areNamed = assets[false].Count(entry => !HasName(entry)) > 1;
        foreach (var entry in assets[false])
            Try(entry, () => Texts.Add(ReadText(entry, id, areNamed)));
    }

    static bool HasName(Entry entry) => entry["id"] is { IsText: true };

    static AssetText ReadText(Entry entry, string id, bool isNamed)
    {
        if (entry["type"] == null)
            throw new Mistake(entry, "a \"type\" is missing");
        if (isNamed && !HasName(entry))
            throw new Mistake(entry, "an \"id\" is missing; in a list only one asset can do without");
        // The id replaces the last part of the path: "carrot" in "items/food" becomes
        // "items/carrot". Without a slash LastIndexOf gives -1, so nothing is put in front.
        var name = HasName(entry) ? id[..(id.LastIndexOf('/') + 1)] + entry["id"]!.Text : id;
        return new(ValueReader.Choose(typeof(Asset), entry), name, entry);
    }

    void Try(Entry entry, Action read)
    {
        // A Mistake brings its own place; any other exception is reported at the entry being read.
        if (Guard.Try(read, static read => read()) is { } error)
            errors.Add((error as Mistake ?? new(entry, error.Message)).Error);
    }
}
