/*
 * Sends walkers over small maps drawn as text and checks their ways, how they avoid each other,
 * and the curve through a row of points. Ground makes its map the current one and also returns it,
 * so a test can either ask it for a way directly or let an agent use it. Agents only advance with
 * Frames, and the tests without a map let them walk in the open.
 */
namespace Tervik.Engine.Tests;

public class WalkingTests : FreshRun
{
    [Fact]
    public void A_walker_goes_around_a_house_and_tells_when_it_is_there()
    {
        var ground = Ground(
            "..........",
            "....##....",
            "....##....",
            "....##....",
            "..........");
        var agent = Walker(new(1.5f, 0, 2.5f));
        var arrivals = 0;
        agent.Arrived += _ => arrivals++;

        Assert.True(agent.SetDestination(new(8.5f, 0, 2.5f)));
        // The straight line of 7 is blocked by the house. Around its corners it is about 7.8.
        Assert.InRange(agent.RemainingDistance, 7.5f, 9);
        // The bound of 100 keeps a walker that never arrives from hanging the test.
        for (var frame = 0; frame < 100 && agent.HasPath; frame++)
        {
            Frames(1);
            Assert.True(ground.IsWalkable(agent.Transform.Position));
        }
        Assert.Equal(new(8.5f, 0, 2.5f), agent.Transform.Position);
        Assert.Equal((1, 0, Vector3.Zero), (arrivals, agent.RemainingDistance, agent.Velocity));
    }

    [Fact]
    public void Over_open_ground_the_way_is_straight()
    {
        var ground = Ground("......", "......", "......", "......");
        var way = new List<Vector3>();
        Assert.True(ground.FindWay(new(0.3f, 0, 0.2f), new(5.5f, 0, 2.9f), way));
        // The way holds the goal but not the start, so a straight one is a single point.
        Assert.Equal([new(5.5f, 0, 2.9f)], way);
    }

    [Fact]
    public void Where_no_way_leads_one_goes_as_near_as_possible()
    {
        var ground = Ground(
            ".....#..",
            ".....#..",
            ".....#..");
        var way = new List<Vector3>();
        Assert.True(ground.FindWay(new(0.5f, 0, 1.5f), new(7.5f, 0, 1.5f), way));
        // The wall fills column 5, so the nearest reachable place is the middle of the cell before
        // it. This still counts as a way found.
        Assert.Equal(new(4.5f, 0, 1.5f), way[^1]);
        // 20 lies outside a map 8 cells wide, which is refused instead of being approached.
        Assert.False(ground.FindWay(new(0.5f, 0, 1.5f), new(20, 0, 1.5f), way));
    }

    [Fact]
    public void Nobody_squeezes_between_two_corners()
    {
        var ground = Ground(
            ".#.",
            "#..",
            "...");
        var way = new List<Vector3>();
        ground.FindWay(new(0.5f, 0, 0.5f), new(2.5f, 0, 2.5f), way);
        // The start cell touches the next free one only at a corner, between two blocked cells.
        // Nothing better is reachable, so the way ends where it began.
        Assert.Equal(new(0.5f, 0, 0.5f), way[^1]);
    }

    [Fact]
    public void Inside_a_new_house_the_way_first_leads_out()
    {
        Ground("......", ".##...", ".##...", "......");
        // Stands in a blocked cell, as if the house had been built over the walker.
        var agent = Walker(new(1.9f, 0, 1.6f));
        agent.SetDestination(new(5.5f, 0, 0.5f));
        Frames(80);
        Assert.Equal(new(5.5f, 0, 0.5f), agent.Transform.Position);
    }

    /// <summary>
    /// The first three rows meet head-on, exactly or slightly offset. The fourth crosses at a right
    /// angle, and in the last the other's goal is its own place, so it stands in the way.
    /// </summary>
    [Theory]
    [InlineData(6, 0, 0, 0)]
    [InlineData(6, 0.2f, 0, 0.2f)]
    [InlineData(6, -0.2f, 0, -0.2f)]
    [InlineData(3, 3, 3, -3)]
    [InlineData(3, 0.1f, 3, 0.1f)]
    public void Two_who_meet_pass_each_other(float fromX, float fromZ, float toX, float toZ)
    {
        var (one, other) = (Walker(new(0, 0, 0)), Walker(new(fromX, 0, fromZ)));
        one.SetDestination(new(6, 0, 0));
        other.SetDestination(new(toX, 0, toZ));
        var nearest = float.MaxValue;
        for (var frame = 0; frame < 100; frame++)
        {
            Frames(1);
            nearest = MathF.Min(nearest, Vector3.Distance(one.NextPosition, other.NextPosition));
        }
        // At least 0.4 means they did not walk through each other, and at most 1 that they did not
        // swing far apart either.
        Assert.InRange(nearest, 0.4f, 1);
        Assert.Equal((false, false), (one.HasPath, other.HasPath));
        Assert.InRange(Vector3.Distance(new(6, 0, 0), one.NextPosition), 0, 0.05f);
    }

    /// <summary>
    /// Somebody stands at 3.1. Whoever wants that very spot stops about 0.5 before it, at 2.6,
    /// while 2.4 is far enough away to be reached.
    /// </summary>
    [Theory]
    [InlineData(3.1f, 2.6f)]
    [InlineData(2.4f, 2.4f)]
    public void One_goes_as_near_to_somebody_who_stands_as_there_is_room(float goal, float expected)
    {
        var (one, _) = (Walker(Vector3.Zero), Walker(new(3.1f, 0, 0)));
        one.SetDestination(new(goal, 0, 0));
        Frames(50);
        Assert.False(one.HasPath);
        Assert.InRange(one.NextPosition.X, expected - 0.11f, expected + 0.01f);
    }

    [Fact]
    public void One_that_only_shows_the_way_leaves_its_object_alone()
    {
        var agent = Walker(Vector3.Zero);
        agent.MovesObject = false;
        agent.SetDestination(new(3, 0, 0));
        Frames(10);
        // The agent's own position has advanced by 1 while the object still stands at the start.
        Assert.Equal((Vector3.Zero, 1), (agent.Transform.Position, MathF.Round(agent.NextPosition.X, 3)));
        Assert.True(agent.Warp(new(9, 0, 0)));
        Assert.False(agent.HasPath);
    }

    [Fact]
    public void A_spline_meets_every_point_and_closes_smoothly()
    {
        // The last point repeats the first, which makes the curve a closed loop.
        Vector3[] points = [new(0, 0, 0), new(2, 0, 0), new(2, 0, 2), new(0, 0, 0)];
        var spline = new Spline(points);
        // The points are spread evenly over 0 to 1, so four of them lie at 0, 1/3, 2/3 and 1.
        for (var i = 0; i < points.Length; i++)
            Assert.True(Vector3.Distance(points[i], spline.At(i / 3f)) < 0.0001f);
        var into = Vector3.Normalize(spline.At(1) - spline.At(0.999f));
        var outOf = Vector3.Normalize(spline.At(0.001f) - spline.At(0));
        // The directions just before the end and just after the start must nearly agree, or there
        // would be a kink at the seam.
        Assert.True(Vector3.Dot(into, outOf) > 0.999f);
        Assert.Equal(new(1.5f, 0, 0), new Spline([Vector3.Zero, new(3, 0, 0)]).At(0.5f));
    }

    /// <summary>
    /// The first string is z 0 and the first letter x 0. The width is taken from the first row, so
    /// no other row may be shorter.
    /// </summary>
    static WalkGround Ground(params string[] rows) =>
        WalkGround.Current = new(rows[0].Length, rows.Length, Vector2.Zero, (x, z) => rows[z][x] != '#');

    /// <summary>
    /// The position is set before the agent is added, so the agent finds its object already in
    /// place.
    /// </summary>
    static WalkAgent Walker(Vector3 at) => new SceneObject { Transform = { LocalPosition = at } }.Add<WalkAgent>();
}
