using System.Collections.Concurrent;
using Tervik.Engine.Content;

namespace Tervik.Engine.Models;

/// <summary>All models by name. Their texts are read and checked at once, their meshes are built when first asked for, on any thread.</summary>
public sealed class ModelLibrary
{
    /// <summary>The file whose colours every model may use.</summary>
    const string Palette = "palette";

    readonly Dictionary<string, ModelFile> files = [];
    readonly ConcurrentDictionary<string, Model> models = [];

    /// <param name="texts">The models' texts by file path.</param>
    /// <param name="errors">Takes everything that has to be mended.</param>
    public ModelLibrary(IEnumerable<(string Path, byte[] Json)> texts, ICollection<ContentError> errors)
    {
        foreach (var (path, json) in texts)
            if (new ModelReader(path, errors).Read(json) is { } file && !files.TryAdd(file.Name, file))
                errors.Add(new(path, 1, $"there is another model \"{file.Name}\" in {files[file.Name].Path}"));
        foreach (var file in files.Values)
            new ModelChecker(files, Colors, file, errors).Check();
    }

    public IEnumerable<string> Names => files.Keys.Where(name => name != Palette);

    public Model this[string name] => models.GetOrAdd(name, Build);

    IReadOnlyDictionary<string, string> Colors => files.TryGetValue(Palette, out var palette) ? palette.Colors : new Dictionary<string, string>();

    Model Build(string name) =>
        name != Palette && files.ContainsKey(name) ? new ModelBuilder(files, Colors).Build(name) : throw new KeyNotFoundException($"There is no model \"{name}\".");
}
