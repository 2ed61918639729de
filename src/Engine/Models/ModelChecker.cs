/*
 * Checks one model against all the others before anything is built, adding each mistake to the
 * shared error list. Check walks the pieces and follows reuse through Uses to find circles.
 * CheckSize may run only after every file has passed Check, because Count looks models up without
 * testing and would never end on a circle.
 */
namespace Tervik.Engine.Models;

/// <summary>Finds colours and models that a model names but nobody made.</summary>
sealed class ModelChecker(
    IReadOnlyDictionary<string, ModelFile> files, IReadOnlyDictionary<string, string> palette, ModelFile file, ICollection<ContentError> errors)
{
    /// <summary>More than any thing in the town needs, and few enough to build at once.</summary>
    const double MostParts = 5000;

    public void Check()
    {
        // The comparison is by reference: the palette's own colours must be "#" values, as
        // ModelBuilder looks in the palette only once.
        foreach (var color in file.Colors.Values)
            if (!color.StartsWith('#') && (file.Colors == palette || !palette.ContainsKey(color)))
                Fail(1, $"\"colors\" uses \"{color}\", which is not in the palette");
        Check(file.Parts);
    }

    /// <summary>Only for models of which none contains itself.</summary>
    public void CheckSize()
    {
        if (Count(file.Parts) > MostParts)
            Fail(1, $"with all copies it has more than {MostParts} parts");
    }

    /// <summary>
    /// Each copy counts itself and its contents: 10 copies of a list of 20 single boxes give 10 *
    /// (1 + 20) = 210. A double keeps huge nested products from wrapping round as an int would.
    /// </summary>
    double Count(IEnumerable<ModelPiece> pieces) =>
        pieces.Sum(piece => piece.Copies.Count * (1 + Count(piece.Parts) + (piece.Model == null ? 0 : Count(files[piece.Model].Parts))));

    void Check(IEnumerable<ModelPiece> pieces)
    {
        foreach (var piece in pieces)
        {
            foreach (var color in piece.Colors.Values.Append(piece.Color.Low).Append(piece.Color.High).Distinct())
                if (!Knows(file, color))
                    Fail(piece.Line, $"there is no colour \"{color}\" in this model's \"colors\" or in the palette");
            if (piece.Model != null)
                CheckReuse(piece, piece.Model);
            Check(piece.Parts);
        }
    }

    void CheckReuse(ModelPiece piece, string name)
    {
        if (!files.TryGetValue(name, out var reused))
            Fail(piece.Line, $"there is no model \"{name}\"{Spelling.Hint(name, files.Keys)}");
        else if (Uses(reused, file.Name, []))
            Fail(piece.Line, $"\"{name}\" contains this model again");
        else
            foreach (var color in piece.Colors.Keys.Where(color => !Knows(reused, color)))
                Fail(piece.Line, $"\"{name}\" has no colour \"{color}\"");
    }

    /// <summary>
    /// A model seen before is not entered again, so the search ends even in a circle that leaves
    /// this name out. Unknown names are skipped here; CheckReuse reports them.
    /// </summary>
    bool Uses(ModelFile from, string name, HashSet<string> seen) =>
        from.Name == name || seen.Add(from.Name) && Reused(from.Parts).Any(next => files.TryGetValue(next, out var file) && Uses(file, name, seen));

    static IEnumerable<string> Reused(IEnumerable<ModelPiece> pieces) =>
        pieces.SelectMany(piece => Reused(piece.Parts).Concat(piece.Model == null ? [] : [piece.Model]));

    bool Knows(ModelFile model, string color) => color.StartsWith('#') || model.Colors.ContainsKey(color) || palette.ContainsKey(color);

    void Fail(int line, string message) => errors.Add(new(file.Path, line, message));
}
