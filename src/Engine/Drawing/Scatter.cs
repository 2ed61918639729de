/*
 * Works out the bounding ball of each copy once, when it is added, and tests it against every
 * picture that gathers this renderer. Copies that pass hand their parts to the picture, which
 * batches them by mesh; hidden ones stay in the list and can return.
 */
using System.Runtime.InteropServices;

namespace Tervik.Engine.Drawing;

/// <summary>Shows many copies of models that never move, without an object for each.</summary>
public sealed class Scatter : Renderer
{
    readonly List<Copy> copies = [];

    /// <summary>Where copies stand that aren't hidden.</summary>
    public IEnumerable<Vector3> Shown => copies.Where(copy => !copy.IsHidden).Select(copy => copy.Place.Translation);

    public void Add(Model model, in Matrix4x4 place, Color tint)
    {
        // Takes the scale from the y axis alone, so places must be scaled evenly: bounds of (2, 2,
        // 1) at scale 2 give 3 / 2 * 2 = 3.
        var radius = model.Bounds.Size.Length() / 2 * new Vector3(place.M21, place.M22, place.M23).Length();
        copies.Add(new(model, place, Vector3.Transform(model.Bounds.Center, place), radius, tint));
    }

    /// <summary>Hides the copies whose places don't suit, and shows all others.</summary>
    public void ShowWhere(Predicate<Vector3> suits)
    {
        // By reference, as Copy is a struct and the flag must reach the list; suits must not add
        // copies meanwhile.
        foreach (ref var copy in CollectionsMarshal.AsSpan(copies))
            copy.IsHidden = !suits(copy.Place.Translation);
    }

    /// <summary>
    /// Reach stays infinite here, so no region culls this beforehand.
    /// </summary>
    protected internal override void AddTo(Picture picture)
    {
        foreach (ref readonly var copy in CollectionsMarshal.AsSpan(copies))
            if (!copy.IsHidden && picture.IsWorthDrawing(copy.Radius) && picture.Sees(copy.Center, copy.Radius))
                for (var i = 0; i < copy.Model.Parts.Count; i++)
                    if (copy.Model.Parts[i] is { Mesh.TriangleCount: > 0 } part)
                        picture.Add(part.Mesh, Matrix4x4.CreateTranslation(part.Origin) * copy.Place, copy.Tint, Glow);
    }

    record struct Copy(Model Model, Matrix4x4 Place, Vector3 Center, float Radius, Color Tint)
    {
        public bool IsHidden { get; set; }
    }
}
