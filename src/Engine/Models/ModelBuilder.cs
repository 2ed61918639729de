/*
 * Lays a model's nested pieces and reused models out as a flat list of drafts, then turns each
 * draft into a ModelPart. Build starts at the root, and the Add overloads call each other down the
 * tree, carrying place, sway and colours along. The drafts stay in the builder, so each Build
 * needs a new one, and the files must have passed ModelChecker before.
 */
namespace Tervik.Engine.Models;

/// <summary>Turns what designers wrote into the parts and meshes of a model.</summary>
sealed class ModelBuilder(IReadOnlyDictionary<string, ModelFile> files, IReadOnlyDictionary<string, string> palette)
{
    readonly List<Draft> drafts = [];

    public ModelPart[] Build(string name)
    {
        var root = new Draft("", "", null, Vector3.Zero);
        drafts.Add(root);
        Add(files[name], [], Matrix4x4.Identity, 0, root);
        var parts = new Dictionary<Draft, ModelPart>();
        foreach (var draft in drafts)
        {
            var parent = draft.Parent == null ? null : parts[draft.Parent];
            // Draft origins are seen from the root, pivots from the parent: a child at y 3 under a
            // parent at y 2 gets 1.
            var pivot = draft.Origin - (parent?.Origin ?? Vector3.Zero);
            parts[draft] = new(draft.Name, parent, pivot, draft.Mesh.Build());
        }
        return [.. parts.Values];
    }

    void Add(ModelFile file, Dictionary<string, Color> repainted, Matrix4x4 place, float sway, Draft part)
    {
        Add(file.Parts, Paint, place, MathF.Max(sway, file.Sway), repainted, part);

        // Colours given from outside win, then the file's, then the palette's: "wall" may become
        // "brick" and that "#AA5533". Text found nowhere must be a "#" value.
        Color Paint(string color) =>
            repainted.TryGetValue(color, out var other) ? other
            : Color.Parse(Look(palette, Look(file.Colors, color)));
    }

    void Add(IEnumerable<ModelPiece> pieces, Func<string, Color> paint, Matrix4x4 place, float sway, Dictionary<string, Color> repainted, Draft part)
    {
        foreach (var piece in pieces)
        {
            var (low, high) = (paint(piece.Color.Low), paint(piece.Color.High));
            foreach (var copy in piece.Copies)
            {
                // Vectors are rows here, so the copy's own matrix applies first and the
                // surrounding place after it.
                var here = copy * place;
                var target = piece.Group == null ? part : Begin(piece.Group, part, here.Translation);
                if (piece.Shape != null)
                    target.Mesh.Add(piece.Shape.Value, here * Matrix4x4.CreateTranslation(-target.Origin), low, high, sway, -target.Origin.Y);
                if (piece.Model != null)
                    Add(files[piece.Model], Repaint(piece, paint, repainted), here, sway, target);
                Add(piece.Parts, paint, here, sway, repainted, target);
            }
        }
    }

    static string Look(IReadOnlyDictionary<string, string> colors, string color) => colors.GetValueOrDefault(color, color);

    /// <summary>A new colour given from outside reaches through every reused model below.</summary>
    static Dictionary<string, Color> Repaint(ModelPiece piece, Func<string, Color> paint, Dictionary<string, Color> repainted)
    {
        // The values are names in the reusing model, so its paint resolves them first. TryAdd then
        // lets them win over colours from outside.
        var colors = piece.Colors.ToDictionary(color => color.Key, color => paint(color.Value));
        foreach (var (name, color) in repainted)
            colors.TryAdd(name, color);
        return colors;
    }

    /// <summary>A group's name that is taken gets a number: leg, leg2, leg3.</summary>
    Draft Begin(string name, Draft parent, Vector3 origin)
    {
        // Counts by Group because Name already carries the number: leg and leg2 share the group
        // leg, so the third becomes leg3.
        var same = drafts.Count(draft => draft.Group == name);
        var draft = new Draft(name, same == 0 ? name : $"{name}{same + 1}", parent, origin);
        drafts.Add(draft);
        return draft;
    }

    sealed class Draft(string group, string name, Draft? parent, Vector3 origin)
    {
        public string Group { get; } = group;
        public string Name { get; } = name;
        public Draft? Parent { get; } = parent;
        public Vector3 Origin { get; } = origin;
        public MeshBuilder Mesh { get; } = new();
    }
}
