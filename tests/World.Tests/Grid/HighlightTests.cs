/*
 * Checks the coloured cells that CollisionHighlight draws under a dragged thing. The constructor
 * restarts the game that MapRun opened, puts the highlight in the scene and opens the game again.
 * The test then drags a house, and Shown and SignAt turn the mesh into rows of signs to compare.
 */
namespace Tervik.World.Tests.Grid;

public class HighlightTests : MapRun
{
    static readonly Color green = new(0, 1, 0), red = new(1, 0, 0);

    readonly MeshRenderer cells;

    public HighlightTests()
    {
        // The grid is announced to those who are there before it.
        Restart();
        var marks = new SceneObject("Cells");
        marks.Add<CollisionHighlight>();
        cells = marks.Get<MeshRenderer>()!;
        Open();
    }

    [Fact]
    public void Under_a_dragged_house_each_cell_tells_whether_it_is_free()
    {
        Build(Vector3.One, new(1.5f, 0, 0.5f));
        var house = Build(new(3, 1, 2), new(0.5f, 0, 0), block => block.Rules = [new NodeCheckerFree()]);
        Map.StartDrag(house);
        Frames(100, 0.05f);
        // The house is 3 by 2 around x 0.5, so it covers x from -1 to 2; the block at (1.5, 0.5)
        // falls into its last column and the upper row.
        Assert.Equal(["..O", "..."], Shown(new(-0.5f, 0, -0.5f), 3, 2));
        house.Transform.Position = new(1.5f, 0, 0);
        Map.DragProcess();
        Frames(100, 0.05f);
        Assert.Equal([" .O.", " ..."], Shown(new(-0.5f, 0, -0.5f), 4, 2));
        Map.DragCancel(true);
        Frames(100, 0.05f);
        Assert.False(cells.IsEnabled);
    }

    /// <summary>Rows along x, the highest z first; a circle for a cell that is taken.</summary>
    string[] Shown(Vector3 first, int width, int depth) =>
        [.. Enumerable.Range(0, depth).Select(z => string.Concat(Enumerable.Range(0, width).Select(x => SignAt(first + new Vector3(x, 0, depth - 1 - z)))))];

    char SignAt(Vector3 place)
    {
        for (var tile = 0; tile < 100; tile++)
        {
            // Four vertices make one tile, and the first and fourth are taken as opposite corners,
            // so half their sum is the middle.
            var middle = (cells.Mesh!.Positions[4 * tile] + cells.Mesh.Positions[4 * tile + 3]) / 2;
            if (Vector3.Distance(cells.Transform.ToWorld(middle).SetY(0), place) < 0.1f)
                return cells.Mesh.Colors[4 * tile] is { A: > 0.1f } color ? color.R > color.G ? 'O' : '.' : ' ';
        }
        return '?';
    }
}
