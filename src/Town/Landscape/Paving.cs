namespace Tervik.Town.Landscape;

/// <summary>Lets nothing grow through the floors, rugs and beds of earth that things bring along.</summary>
[Needs<Scatter>]
public sealed class Paving : GroundCover
{
    /// <summary>What lies higher is a table or a roof, and has room below.</summary>
    const float Highest = 0.25f;

    /// <summary>How level a floor is, 1 being quite so.</summary>
    const float Level = 0.9f;

    /// <summary>A smaller triangle belongs to a leaf or a stone.</summary>
    const float Smallest = 0.01f;

    /// <summary>A tuft's middle, and how far its blades lean.</summary>
    static readonly Vector3[] spread = [Vector3.Zero, new(0.15f, 0, 0), new(-0.15f, 0, 0), new(0, 0, 0.15f), new(0, 0, -0.15f)];

    /// <summary>The level triangles near the ground, three corners each.</summary>
    readonly Dictionary<Model, Vector3[]> floors = [];

    protected override void Draw()
    {
        var paved = Things.Where(thing => thing != Lifted).SelectMany(FindPaved).ToList();
        Get<Scatter>()!.ShowWhere(place => Map.Instance[place] == null || !IsPaved(paved, place));
    }

    /// <summary>The few things that have a floor. A rug may lie beside the cells that its owner takes.</summary>
    IEnumerable<Paved> FindPaved(IMapObject thing)
    {
        var reach = thing.GetSize(true).SetY(0).Length() / 2 + 1;
        foreach (var look in thing.Transform.SceneObject.GetAllInChildren<ModelRenderer>())
            if (look.Model is { } model && FloorOf(model) is { Length: > 0 } floor && Matrix4x4.Invert(look.Transform.World, out var inside))
                yield return new(floor, inside, thing.Transform.Position, reach * reach);
    }

    Vector3[] FloorOf(Model model)
    {
        if (!floors.TryGetValue(model, out var floor))
            floors.Add(model, floor = [.. model.Parts.SelectMany(FindFloor)]);
        return floor;
    }

    static bool IsPaved(List<Paved> paved, Vector3 place)
    {
        foreach (var thing in paved)
            if (Vector3.DistanceSquared(place, thing.Middle) < thing.SquaredReach)
                foreach (var way in spread)
                    if (Covers(thing.Floor, Vector3.Transform(place + way, thing.Inside)))
                        return true;
        return false;
    }

    static bool Covers(Vector3[] floor, Vector3 point)
    {
        for (var i = 0; i < floor.Length; i += 3)
            if (Side(floor[i], floor[i + 1], point) is var side && side == Side(floor[i + 1], floor[i + 2], point) && side == Side(floor[i + 2], floor[i], point))
                return true;
        return false;
    }

    static IEnumerable<Vector3> FindFloor(ModelPart part) => part.Mesh.Triangles
        .Select(corner => part.Mesh.Positions[corner] + part.Origin)
        .Chunk(3)
        .Where(corners => corners.All(corner => corner.Y is > 0 and < Highest) && Patchwork.FindNormal(corners).Y > Level && Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]).Length() / 2 > Smallest)
        .SelectMany(corners => corners);

    /// <summary>On which side of a line a point lies, seen from above.</summary>
    static bool Side(Vector3 from, Vector3 to, Vector3 point) => (to.X - from.X) * (point.Z - from.Z) > (to.Z - from.Z) * (point.X - from.X);

    /// <param name="Inside">Leads from the world to where the floor was measured.</param>
    readonly record struct Paved(Vector3[] Floor, Matrix4x4 Inside, Vector3 Middle, float SquaredReach);
}
