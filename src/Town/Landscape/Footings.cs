namespace Tervik.Town.Landscape;

/// <summary>Darkens the ground softly where houses, trunks and other things stand on it.</summary>
[Needs<MeshRenderer>]
public sealed class Footings : GroundCover
{
    /// <summary>How far beyond a thing the ground is darker.</summary>
    const float Reach = 0.3f;

    /// <summary>How many corners a rounded patch has.</summary>
    const int Corners = 12;

    /// <summary>What takes so many cells is an open place, on which something smaller stands.</summary>
    const int Place = 10;

    [Designer] Color color = Color.Parse("#26437070");

    readonly FlatMesh mesh = new();

    protected override void OnWake()
    {
        base.OnWake();
        Get<MeshRenderer>()!.Mesh = mesh;
    }

    protected override void Draw()
    {
        if (mesh.Positions.Length < 2 * Corners * Things.Count)
            MakeRoom(2 * Things.Count);
        var patches = 0;
        foreach (var thing in Things)
        {
            var size = thing.GetSize(true);
            if (thing == Lifted || size.X * size.Z >= Place)
                continue;
            // What takes a single cell is mostly thinner than that.
            var half = size is { X: <= 1, Z: <= 1 } ? new Vector2(0.12f) : new Vector2(size.X, size.Z) / 2 - new Vector2(0.12f);
            Put(mesh.Positions.AsSpan(2 * Corners * patches++, 2 * Corners), thing.Transform.Position.SetY(0), half);
        }
        // Patches that nothing needs have no size.
        mesh.Positions.AsSpan(2 * Corners * patches).Clear();
        mesh.MarkChanged();
    }

    /// <summary>Each patch has a dark middle, and a rim that fades. Only its place changes.</summary>
    void MakeRoom(int patches)
    {
        mesh.Positions = new Vector3[2 * Corners * patches];
        mesh.Colors = [.. mesh.Positions.Select((_, corner) => corner % 2 == 0 ? color : color with { A = 0 })];
        mesh.Layers = [[.. Enumerable.Range(0, Corners * patches).SelectMany(corner => TrianglesAt(corner / Corners * 2 * Corners, corner % Corners))]];
    }

    static int[] TrianglesAt(int first, int corner)
    {
        var (here, next) = (first + 2 * corner, first + 2 * ((corner + 1) % Corners));
        return [here, here + 1, next + 1, here, next + 1, next, first, here, next];
    }

    static void Put(Span<Vector3> patch, Vector3 middle, Vector2 half)
    {
        for (var i = 0; i < Corners; i++)
        {
            var (z, x) = MathF.SinCos((i + 0.5f) * MathF.Tau / Corners);
            patch[2 * i] = middle + new Vector3(MathF.CopySign(half.X, x), 0, MathF.CopySign(half.Y, z));
            patch[2 * i + 1] = patch[2 * i] + Reach * new Vector3(x, 0, z);
        }
    }
}
