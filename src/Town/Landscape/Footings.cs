namespace Tervik.Town.Landscape;

/// <summary>Darkens the ground softly where houses, trunks and other things stand on it.</summary>
[Needs<MeshRenderer>]
public sealed class Footings : Component
{
    /// <summary>How far beyond a thing the ground is darker.</summary>
    const float Reach = 0.3f;

    /// <summary>How many corners a rounded patch has.</summary>
    const int Corners = 12;

    /// <summary>What takes so many cells is an open place, on which something smaller stands.</summary>
    const int Place = 10;

    [Designer] Color color = Color.Parse("#16382E70");

    readonly HashSet<IMapObject> things = [];

    /// <summary>What the player carries about. It has no footing, and so needs no other one with each cell that it passes.</summary>
    IMapObject? lifted;
    bool isLate;

    protected override void OnWake()
    {
        Map.OnObjectAdd += Add;
        Map.OnObjectRemove += Remove;
        Map.OnDragFinalize += PutDown;
    }

    protected override void OnDestroy()
    {
        Map.OnObjectAdd -= Add;
        Map.OnObjectRemove -= Remove;
        Map.OnDragFinalize -= PutDown;
    }

    /// <summary>Whatever stands beyond the map may stand in the sea.</summary>
    void Add(IMapObject thing)
    {
        if (Map.Instance[thing.Transform.Position] != null && things.Add(thing) && thing != lifted)
            DrawSoon();
    }

    void Remove(IMapObject thing)
    {
        if (things.Remove(thing) && thing != lifted)
            DrawSoon();
    }

    void PutDown(IMapObject? thing)
    {
        lifted = null;
        DrawSoon();
    }

    /// <summary>Many changes at once are drawn together.</summary>
    void DrawSoon()
    {
        if (isLate || !SceneObject.IsActive)
            return;
        isLate = true;
        Run(DrawLater());
    }

    IEnumerator DrawLater()
    {
        yield return null;
        // A town that loads gets new things in every frame.
        yield return Wait.Until(static () => !PlayerEntities.Loading);
        isLate = false;
        things.RemoveWhere(thing => !thing.IsAlive());
        lifted = Map.DraggedObject;
        Get<MeshRenderer>()!.Mesh = Draw();
    }

    FlatMesh Draw()
    {
        var count = things.Count * Corners;
        var (positions, colors, corners) = (new List<Vector3>(2 * count), new List<Color>(2 * count), new List<int>(9 * count));
        foreach (var thing in things)
        {
            var size = thing.GetSize(true);
            if (thing == lifted || size.X * size.Z >= Place)
                continue;
            // What takes a single cell is mostly thinner than that.
            var half = size is { X: <= 1, Z: <= 1 } ? new Vector2(0.12f) : new Vector2(size.X, size.Z) / 2 - new Vector2(0.12f);
            AddPatch(thing.Transform.Position.SetY(0), half, positions, colors, corners);
        }
        return new() { Positions = [.. positions], Colors = [.. colors], Layers = [[.. corners]] };
    }

    /// <summary>A dark middle, and a rim that fades.</summary>
    void AddPatch(Vector3 middle, Vector2 half, List<Vector3> positions, List<Color> colors, List<int> corners)
    {
        var first = positions.Count;
        for (var i = 0; i < Corners; i++)
        {
            var (z, x) = MathF.SinCos((i + 0.5f) * MathF.Tau / Corners);
            var inner = middle + new Vector3(MathF.CopySign(half.X, x), 0, MathF.CopySign(half.Y, z));
            positions.AddRange([inner, inner + Reach * new Vector3(x, 0, z)]);
            colors.AddRange([color, color with { A = 0 }]);
            var (here, next) = (first + 2 * i, first + 2 * ((i + 1) % Corners));
            corners.AddRange([here, here + 1, next + 1, here, next + 1, next]);
            if (i > 1)
                corners.AddRange([first, here - 2, here]);
        }
    }
}
