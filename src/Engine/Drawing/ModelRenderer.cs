namespace Tervik.Engine.Drawing;

/// <summary>
/// Shows a model. Each of its named parts follows a child object of the same name, which animations can move, turn, scale and switch off.
/// </summary>
public sealed class ModelRenderer : Renderer
{
    static readonly List<Renderer> near = [];

    Model? model;
    Transform[] parts = [];
    float radius;

    [Designer]
    public Model? Model
    {
        get => model;
        set
        {
            if (model == value)
                return;
            TakeApart();
            model = value;
            if (!isAwake)
                return;
            Assemble();
            OnMoved();
        }
    }

    internal override float Reach
    {
        get
        {
            var scale = Vector3.Abs(Transform.Scale);
            return model == null ? 0 : (model.Bounds.Center.Length() + radius) * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        }
    }

    protected internal override void OnWake() => Assemble();

    protected internal override void AddTo(Picture picture)
    {
        if (model == null)
            return;
        var scale = Vector3.Abs(Transform.Scale);
        if (!picture.Sees(Transform.ToWorld(model.Bounds.Center), radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z))))
            return;
        for (var i = 0; i < parts.Length; i++)
            if (parts[i].SceneObject.IsActive && model.Parts[i].Mesh.TriangleCount > 0)
                picture.Add(model.Parts[i].Mesh, parts[i].World, Color, Glow);
    }

    /// <summary>Fills the list with the models that a ray meets, the nearest first.</summary>
    public static void HitAll(Ray ray, List<(ModelRenderer Look, float Distance)> hits)
    {
        hits.Clear();
        Region.FindNear(ray, near);
        foreach (var renderer in near)
            if (renderer is ModelRenderer look && look.Hit(ray) is { } distance)
                hits.Add((look, distance));
        near.Clear();
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    /// <summary>The distance at which a ray meets the model as it is drawn, or null when it passes by.</summary>
    public float? Hit(Ray ray)
    {
        if (!IsActive || Color.A <= 0 || ray.DistanceTo(Transform.Position) > Reach)
            return null;
        float? nearest = null;
        for (var i = 0; i < parts.Length; i++)
            // The direction keeps its stretch, so distances stay those of the world.
            if (parts[i].SceneObject.IsActive && Matrix4x4.Invert(parts[i].World, out var toLocal)
                && model!.Parts[i].Mesh.Hit(new(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal))) is { } distance
                && !(distance >= nearest))
                nearest = distance;
        return nearest;
    }

    /// <summary>Finds the children that a copied or designed object has already, and makes the others.</summary>
    void Assemble()
    {
        if (model == null)
            return;
        // Moving parts may reach a little beyond the model at rest.
        radius = model.Bounds.Size.Length() / 2 * 1.2f;
        parts = new Transform[model.Parts.Count];
        for (var i = 0; i < parts.Length; i++)
            parts[i] = FindOrMake(model.Parts[i]);
    }

    Transform FindOrMake(ModelPart part)
    {
        if (part.Parent == null)
            return Transform;
        var parent = parts[IndexOf(part.Parent)];
        return parent.FindChild(part.Name)
            ?? new SceneObject(part.Name, parent) { Layer = SceneObject.Layer, Transform = { LocalPosition = part.Pivot } }.Transform;
    }

    int IndexOf(ModelPart part)
    {
        for (var i = 0; i < parts.Length; i++)
            if (model!.Parts[i] == part)
                return i;
        throw new InvalidOperationException($"The part \"{part.Name}\" of \"{model!.Name}\" comes before its parent.");
    }

    void TakeApart()
    {
        for (var i = parts.Length - 1; i > 0; i--)
            parts[i].SceneObject.DestroyNow();
        parts = [];
    }
}
