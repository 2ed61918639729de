/*
 * Checks where a thing may stand: snapping to cells, its box, the borders, the search for room and
 * the safety cells around it. The map is 50 by 50 about the origin, so its borders lie at -25 and
 * 25. Some tests only pass a position and size to Map, others put a block there with Build first.
 */
namespace Tervik.World.Tests.Grid;

public class PlaceTests : MapRun
{
    /// <summary>
    /// For a side of 3, 10.2 becomes 10.5, the middle of a cell; for a side of 2 it becomes 10. At
    /// the border half the size is kept: 25 - 2 = 23. Flipping turns 2 by 4 into 4 by 2, and a
    /// width of 70, too much for the map, ends up at 0.
    /// </summary>
    [Theory]
    [InlineData(3, 3, false, 10.2f, 10.9f, 10.5f, 10.5f)]
    [InlineData(2, 2, false, 10.2f, 10.9f, 10, 11)]
    [InlineData(4, 4, false, 100, 0, 23, 0)]
    [InlineData(2, 4, true, 100, 100, 23, 24)]
    [InlineData(1, 1, false, -100, -100, -24.5f, -24.5f)]
    [InlineData(70, 2, false, 9, 9, 0, 9)]
    public void Things_snap_to_whole_cells_on_the_map(float sizeX, float sizeZ, bool isFlipped, float x, float z, float expectedX, float expectedZ) =>
        Assert.Equal(new(expectedX, 3, expectedZ), Map.SnapToNavGrid(new Vector3(x, 3, z), new(sizeX, 1, sizeZ), isFlipped));

    [Fact]
    public void A_thing_reaches_a_little_into_the_ground()
    {
        var box = Map.GetBoundingBox(new(5, 0, 5), new(2, 3, 2), false);
        // Height 3 grows to 3.2 and the centre sinks to 1.4, so the box runs from -0.2 to 3.
        Assert.Equal((new(5, 1.4f, 5), new(2, 3.2f, 2)), (box.Center, box.Size));
    }

    [Theory]
    [InlineData(24, true)]
    [InlineData(24.5f, false)]
    public void A_thing_is_on_the_map_only_as_a_whole(float x, bool isInside) =>
        Assert.Equal(isInside, Map.IsWithinMapBorders(new(x, 0, 0), new(2, 1, 2), false));

    [Theory]
    [InlineData(4, 4, 3)]
    [InlineData(1, 1, 1)]
    [InlineData(7, 2, 4)]
    public void The_larger_a_thing_the_farther_it_looks_for_room(float x, float z, int reach)
    {
        var block = Build(new(x, 1, z), new(0.5f * (x % 2), 0, 0));
        // Only from a certain distance on there is room; first one step too far.
        Assert.False(FindWithFreeLandFrom(reach + 1, out _));
        Assert.True(FindWithFreeLandFrom(reach, out var place));
        Assert.Equal(-reach, MathF.Floor(place.X));

        bool FindWithFreeLandFrom(int distance, out Vector3 found)
        {
            // The column of the thing's rightmost cell once it is moved left by distance: 4 wide
            // at 0 and moved by 3, that is -3 + 2 - 0.5 = -1.5. Cells beyond it are refused.
            var edge = Map.World2Map(block.Transform.Position - new Vector3(distance, 0, 0) + new Vector3(x / 2 - 0.5f, 0, 0)).X;
            Map.IsNodeAvailableDelegate isLeft = (_, node) => node.Position.X <= edge;
            Map.IsNodeAvailable += isLeft;
            var hasFound = Map.FindFreeSpace(block, block.Transform.Position, out found, 0);
            Map.IsNodeAvailable -= isLeft;
            return hasFound;
        }
    }

    [Fact]
    public void Nothing_fits_where_there_is_no_ground()
    {
        var block = Build(Vector3.One, default);
        Assert.True(Map.CheckFreeSpace(block, new Vector3(3, 0, 3)));
        Assert.False(Map.CheckFreeSpace(block, new Vector3(300, 0, 3)));
    }

    [Fact]
    public void Around_a_thing_that_keeps_its_distance_only_such_things_may_stand()
    {
        var well = Build(Vector3.One, new(0.5f, 0, 0.5f), block => block.UseSafety = true);
        var tower = Build(Vector3.One, new(2.5f, 0, 0.5f), block => block.UseSafety = true);
        // This cell touches both things, so it lists 2 of them; once they are removed the answer
        // is null and not an empty list.
        var between = Map[new Vector3(1.5f, 0, 0.5f)];
        Assert.Equal(2, SafetyZones.GetSafetyObjects(between)!.Count);
        Assert.Equal(8, SafetyZones.GetSafetyNodes(well)!.Count);
        Map.ObjectRemove(well);
        Map.ObjectRemove(tower);
        Assert.Null(SafetyZones.GetSafetyObjects(between));
        Assert.Null(SafetyZones.GetSafetyNodes(well));
    }
}
