namespace Tervik.Engine.Models;

/// <summary>All models by name. Their texts are read and checked at once, their meshes are built later.</summary>
public sealed class ModelLibrary
{
    /// <summary>The file whose colours every model may use.</summary>
    const string Palette = "palette";

    readonly Dictionary<string, ModelFile> files = [];
    readonly Dictionary<string, Model> models = [];

    /// <param name="texts">The models' texts by file path.</param>
    /// <param name="errors">Takes everything that has to be mended.</param>
    public ModelLibrary(IEnumerable<(string Path, byte[] Json)> texts, ICollection<ContentError> errors)
    {
        foreach (var (path, json) in texts)
            ContentError.Catch(path, errors, () =>
            {
                if (new ModelReader(path, errors).Read(json) is { } file && !files.TryAdd(file.Name, file))
                    errors.Add(new(path, 1, $"there is another model \"{file.Name}\" in {files[file.Name].Path}"));
            });
        foreach (var file in files.Values)
            ContentError.Catch(file.Path, errors, new ModelChecker(files, Colors, file, errors).Check);
        if (errors.Count == 0)
            foreach (var file in files.Values)
                new ModelChecker(files, Colors, file, errors).CheckSize();
        // One that contains itself, for example, could never be finished.
        var isSound = errors.Count == 0;
        foreach (var name in files.Keys.Where(name => name != Palette))
            models.Add(name, new(name, () => isSound ? new ModelBuilder(files, Colors).Build(name) : []));
    }

    public IReadOnlyCollection<Model> Models => models.Values;

    public Model this[string name] =>
        models.TryGetValue(name, out var model) ? model : throw new KeyNotFoundException($"There is no model \"{name}\".");

    IReadOnlyDictionary<string, string> Colors => files.TryGetValue(Palette, out var palette) ? palette.Colors : new Dictionary<string, string>();
}
