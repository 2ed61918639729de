namespace Tervik.Town.Landscape;

/// <summary>Lets nothing grow through the floors, rugs and beds of earth that things bring along.</summary>
[Needs<Scatter>]
public sealed class Paving : GroundCover
{
    /// <summary>What lies higher is a table or a roof, and has room below.</summary>
    const float Highest = 0.25f;

    /// <summary>How level a floor is, 1 being quite so.</summary>
    const float Level = 0.9f;

    /// <summary>A tuft's middle, and how far its blades lean.</summary>
    static readonly Vector3[] spread = [Vector3.Zero, new(0.15f, 0, 0), new(-0.15f, 0, 0), new(0, 0, 0.15f), new(0, 0, -0.15f)];

    /// <summary>The level triangles near the ground, three corners each.</summary>
    readonly Dictionary<Model, Vector3[]> floors = [];

    protected override void Draw()
    {
        var looks = Things.Where(thing => thing != Lifted).SelectMany(FindLooks).ToList();
        Get<Scatter>()!.ShowWhere(place => Map.Instance[place] == null
            || !looks.Exists(look => Vector3.DistanceSquared(place, look.Middle) < look.Reach * look.Reach && spread.Any(way => IsPaved(look.Renderer, place + way))));
    }

    /// <summary>A rug may lie beside the cells that its owner takes.</summary>
    static IEnumerable<(ModelRenderer Renderer, Vector3 Middle, float Reach)> FindLooks(IMapObject thing)
    {
        var reach = thing.GetSize(true).SetY(0).Length() / 2 + 1;
        return thing.Transform.SceneObject.GetAllInChildren<ModelRenderer>().Select(look => (look, thing.Transform.Position, reach));
    }

    bool IsPaved(ModelRenderer look, Vector3 place)
    {
        if (look.Model is not { } model || !Matrix4x4.Invert(look.Transform.World, out var inside))
            return false;
        if (!floors.TryGetValue(model, out var floor))
            floors.Add(model, floor = [.. model.Parts.SelectMany(FindFloor)]);
        var point = Vector3.Transform(place, inside);
        for (var i = 0; i < floor.Length; i += 3)
            if (Side(floor[i], floor[i + 1], point) is var side && side == Side(floor[i + 1], floor[i + 2], point) && side == Side(floor[i + 2], floor[i], point))
                return true;
        return false;
    }

    static IEnumerable<Vector3> FindFloor(ModelPart part) => part.Mesh.Triangles
        .Select(corner => part.Mesh.Positions[corner] + part.Origin)
        .Chunk(3)
        .Where(corners => corners.All(corner => corner.Y is > 0 and < Highest) && Patchwork.FindNormal(corners).Y > Level)
        .SelectMany(corners => corners);

    /// <summary>On which side of a line a point lies, seen from above.</summary>
    static bool Side(Vector3 from, Vector3 to, Vector3 point) => (to.X - from.X) * (point.Z - from.Z) > (to.Z - from.Z) * (point.X - from.X);
}
