/*
 * Turns a list of cell indices into a flat mesh. Build clears the last set from the grid, marks
 * the new one, gives each cell its pattern, joins equal neighbours and hands the result to
 * MakeMesh, which has AddTiles write four vertices and two triangles per tile. Apply runs these
 * steps in one go, ApplySoft spreads them over frames. The steps share grid and currentList, so
 * their order is fixed.
 */
namespace Tervik.World.Tiles;

public partial class TiledAreaBase
{
    const int Corners = 4;

    /// <summary>The triangles of a tile: its corners come from the last to the first.</summary>
    static readonly int[] triangles = [0, 2, 1, 2, 3, 1];

    /// <summary>A routine that does a small part of the work in each frame.</summary>
    IEnumerator Build(List<int> cells)
    {
        yield return null;
        ResetCurrentList();
        yield return null;
        Fill(cells);
        yield return null;
        // Types are written in place while later cells still look at their neighbours. That works
        // because IsEmpty asks just for Empty, and 15 comes out only for a cell with no neighbour
        // on its four sides.
        foreach (var index in cells)
            ApplyToNode(index, CalculateType(index), 0);
        yield return null;
        // Merging empties the cells it absorbs, so it has to wait until the types are known, or
        // they would look like open land.
        if (IsMerging)
        {
            MergeAlongX();
            yield return null;
            MergeAlongY();
            yield return null;
        }
        var mesh = MakeMesh();
        yield return null;
        MeshCalculated(mesh);
        // The old mesh is passed along because SwitchMeshes replaces Filter.Mesh before it fades
        // the old one out.
        SwitchMeshes(mesh, Filter.Mesh);
    }

    FlatMesh MakeMesh()
    {
        // A starting capacity, not a limit: edges cut into tiles can need more, and the lists
        // grow.
        var most = currentList.Count * gridDepth;
        var (positions, uvs) = (new List<Vector3>(most * Corners), new List<Vector2>(most * Corners));
        var layers = new List<int[]>();
        // The background is drawn first.
        for (var layer = gridDepth - 1; layer >= 0; layer--)
        {
            var corners = new List<int>(currentList.Count * triangles.Length);
            for (var i = currentList.Count - 1; i >= 0; i--)
                if (Get(currentList[i])[layer] is var element && ExList.Get(patterns, (int)element.Pattern) is { IsInitialized: true } pattern)
                    AddTiles(FarCornerOf(currentList[i]), element, pattern, positions, uvs, corners);
            layers.Add([.. corners]);
        }
        return new() { Positions = [.. positions], UVs = [.. uvs], Layers = [.. layers] };
    }

    /// <summary>
    /// A joined element sits in its cell of highest x and y, so tiles are laid from this corner
    /// back towards lower ones.
    /// </summary>
    Vector3 FarCornerOf(int index) => startPosition + new Vector3(index % width + 1, 0, index / width + 1);

    void AddTiles(Vector3 farCorner, GridElement element, Pattern pattern, List<Vector3> positions, List<Vector2> uvs, List<int> corners)
    {
        var (scale, countX, countY) = Cut(element, pattern);
        var size = new Vector3((float)element.XScale / countX, 0, (float)element.YScale / countY);
        for (var x = 0; x < countX; x++)
            for (var y = 0; y < countY; y++)
            {
                // Has to precede the vertices: positions.Count is still the index of the tile's
                // first one.
                foreach (var corner in triangles)
                    corners.Add(positions.Count + corner);
                // An XScale of 6 cut into 3 gives tiles 2 wide, with middles 1, 3 and 5 before the
                // far corner.
                var middle = farCorner - size * new Vector3(x + 0.5f, 0, y + 0.5f);
                for (var k = Corners - 1; k >= 0; k--)
                {
                    positions.Add(middle + pattern.Vertex[k] * size);
                    uvs.Add(pattern.UVs[k] * scale);
                }
            }
    }

    /// <summary>How often the texture repeats in each direction, and into how many tiles a joined stretch is cut.</summary>
    (Vector2 Scale, int CountX, int CountY) Cut(GridElement element, Pattern pattern)
    {
        var (x, y) = (element.XScale, element.YScale);
        // Border0 and Border180 run along y and Border90 and Border270 along x, so each takes the
        // length of its own direction. What matches no case is stretched as one tile.
        return (element.Pattern, OptimizeSides) switch
        {
            (PatternType.Background, _) => (new(x, y), 1, 1),
            (PatternType.Center, _) when OptimizeCenter == OptimizationType.OptimizedRepeat => (new(x, y), 1, 1),
            (PatternType.Border0 or PatternType.Border180, OptimizationType.OptimizedTiled) => (Vector2.One, 1, Tiles(y)),
            (PatternType.Border90 or PatternType.Border270, OptimizationType.OptimizedTiled) => (Vector2.One, Tiles(x), 1),
            (PatternType.Border0 or PatternType.Border180, OptimizationType.OptimizedRepeat) => (Repeats(y), 1, 1),
            (PatternType.Border90 or PatternType.Border270, OptimizationType.OptimizedRepeat) => (Repeats(x), 1, 1),
            _ => (Vector2.One, 1, 1),
        };

        // With a Tiling of 0.5 a length of 5 gives 2.5, rounded to the even 2: two tiles of 2.5
        // each. A count of 0 would leave the edge undrawn.
        int Tiles(int length) => Math.Max(1, (int)MathF.Round(pattern.Tiling * length));

        // Never less than once, or the edge would show a single row of pixels.
        Vector2 Repeats(int length) => new(MathF.Max(1, MathF.Round(length / pattern.Ratio)), 1);
    }
}
