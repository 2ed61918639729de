/*
 * Checks the grid of 50 by 50 cells under the map: turning places into cells and back, tags from
 * regions, which cells an object takes, rings around an area and the events told on the way. Cell
 * 0, 0 has its centre at -24.5, and cells are one unit wide.
 */
namespace Tervik.World.Tests.Grid;

public class GridTests : MapRun
{
    /// <summary>
    /// The text continues the map's JSON, hence the leading comma. Road covers x 0 to 2, Path 1 to
    /// 3 and Blocked only 2.
    /// </summary>
    public GridTests() : base(""", "regions": [{ "rect": [0, 0, 3, 1], "tags": "Road" }, { "rect": [1, 0, 3, 1], "tags": "Path" }, { "rect": [2, 0, 1, 1], "tags": "Blocked" }]""") { }

    [Fact]
    public void Cells_and_places_lead_to_each_other()
    {
        Assert.Equal(new(0.5f, 0, 0.5f), Map.Center);
        Assert.Equal((new(-24.5f, 0, -24.5f), 0), (Map[0, 0]!.WorldPosition, Map[0, 0]!.NodeInGridIndex));
        // Halfway between two cells the even one wins.
        Assert.Equal(new(0, 24), Map.World2Map(new(-24, 0, 0)));
        Assert.All(Enumerable.Range(0, 2500), index => Assert.Same(Map[index], Map[Map[index]!.WorldPosition]));
        // The chain yields the first cell found, so null proves that all four lookups miss. The
        // last, 25.6, lies past the final centre at 24.5.
        Assert.Null(Map[-1, 3] ?? Map[50, 3] ?? Map[2500] ?? Map[new Vector3(25.6f, 0, 0)]);
    }

    [Fact]
    public void Where_a_path_crosses_a_road_there_is_a_sidewalk()
    {
        Assert.Equal(
            [Node.Tag.Road, Node.Tag.Sidewalk, Node.Tag.Blocked, Node.Tag.Path, Node.Tag.Normal],
            Enumerable.Range(0, 5).Select(x => Map[x, 0]!.Tags));
        Assert.False(Map[2, 0]!.Walkable);
    }

    [Theory]
    [InlineData(2, 2, 0, 0, 4)]
    [InlineData(1, 1, 0.5f, 0.5f, 1)]
    [InlineData(3, 1, 0.5f, 0.5f, 3)]
    [InlineData(1, 1, -1e30f, 0.5f, 0)]
    public void A_thing_takes_the_cells_under_it(float x, float z, float atX, float atZ, int cells)
    {
        var block = Build(new(x, 1, z), new(atX, 0, atZ));
        Assert.Equal(cells, Standing(block));
        block.IsDynamic = true;
        // Put again as dynamic, the block gives up the cells it held.
        Map.ObjectPut(block, 0);
        Assert.Equal(0, Standing(block));
    }

    [Fact]
    public void A_ring_has_its_corners_twice_and_ends_at_the_border()
    {
        var ring = Map.GetNodesAroundArea(new(Map[10, 10]!.WorldPosition, Vector3.One)).ToList();
        // Eight cells surround one, and the four corners belong to two sides each: 8 + 4 = 12.
        Assert.Equal((12, 8), (ring.Count, ring.Distinct().Count()));
        Assert.Equal(3, Map.GetNodesAroundArea(new(Map[0, 0]!.WorldPosition, Vector3.One)).Distinct().Count());
        Assert.Empty(Map.GetNodesAroundArea(new(new(100), Vector3.One)));
    }

    [Fact]
    public void Who_listens_hears_what_comes_and_goes()
    {
        var told = new List<string>();
        Map.OnObjectAdd += _ => told.Add("add");
        Map.OnObjectRemove += _ => told.Add("remove");
        Map.OnNodeAdd += (node, _) => told.Add($"+{node.Position.X}");
        Map.OnNodeRemove += (node, _) => told.Add($"-{node.Position.X}");
        var flat = Build(new(2, 0, 1), new(0, 0, 0.5f));
        Assert.True(Map.ObjectRemove(flat));
        // Putting the block tells "remove" before its cells are taken, and removing it frees the
        // cells before telling. No "add" is heard for this block of height 0.
        Assert.Equal(["remove", "+25", "+24", "-25", "-24", "remove"], told);
        Map.CanAddObject += _ => false;
        Assert.Equal(0, Standing(Build(Vector3.One, default)));
    }

    static int Standing(IMapObject thing) => Enumerable.Range(0, 2500).Count(index => Map[index]!.GetObject() == thing);
}
