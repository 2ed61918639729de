/*
 * Walks units through simulated frames and checks routes, pauses, waypoints, curved paths and
 * closed ground. The constructor places one unit at the origin, and Join adds more and records
 * their start and stop events in the shared list heard. Pass turns seconds into frames of fixed
 * length, so nothing moves until it is called or Frames runs.
 */
namespace Tervik.World.Tests.People;

public class UnitTests : FreshRun
{
    const float Frame = 0.05f;

    readonly List<string> heard = [];
    readonly Unit unit;

    public UnitTests() => unit = Join<Unit>(Vector3.Zero);

    [Fact]
    public void A_character_walks_from_place_to_place_and_says_so()
    {
        (unit.WaitMin, unit.WaitMax) = (1, 1);
        Assert.True(unit.Move([new(2, 0, 0), new(2, 0, 3)]));
        Pass(1);
        Assert.Equal(Vector3.UnitX, unit.MoveVector);
        Pass(8);
        Assert.InRange(Vector3.Distance(unit.Transform.Position, new(2, 0, 3)), 0, 0.3f);
        // Each of the two legs gives a start and a stop, and the last stop marks the end of the
        // whole route.
        Assert.Equal(["start", "stop", "start", "stop", "stop"], heard);
        Assert.False(unit.IsMoving || unit.IsMoveRoutineActive);
    }

    [Fact]
    public void Nowhere_to_go_leaves_a_walk_as_it_is()
    {
        unit.Move(new Vector3(5, 0, 0));
        Pass(1);
        // An empty route is refused with false and must not cancel the walk under way.
        Assert.False(unit.Move([]));
        Assert.True(unit.IsMoveRoutineActive);
    }

    [Fact]
    public void Listeners_can_leave_and_send_the_character_elsewhere_when_it_arrives()
    {
        var calls = 0;
        unit.OnStop += GoOn;
        unit.Move(new Vector3(1, 0, 0));
        Pass(6);
        Assert.Equal(1, calls);
        Assert.InRange(unit.Transform.Position.Z, 1.7f, 2.1f);

        void GoOn(Unit walker)
        {
            calls++;
            // The listener removes itself while the event is being raised and starts a new walk
            // from inside it. That must neither break the event nor call it twice.
            walker.OnStop -= GoOn;
            walker.Move(new Vector3(1, 0, 2));
        }
    }

    [Fact]
    public void Whoever_is_sent_elsewhere_goes_there_alone_whatever_a_listener_makes_of_the_stop()
    {
        unit.Move(new Vector3(9, 0, 0));
        Pass(1);
        unit.OnStop += TurnBack;
        // This Move stops the old walk, which makes TurnBack ask for yet another one in the middle
        // of the call. The outer order has to win, so one leg is heard and the unit ends at (1, 0,
        // 3).
        unit.Move(new Vector3(1, 0, 3));
        heard.Clear();
        Pass(6);
        Assert.InRange(Vector3.Distance(unit.Transform.Position, new(1, 0, 3)), 0, 0.3f);
        Assert.Equal(["start", "stop", "stop"], heard);

        static void TurnBack(Unit walker)
        {
            // Removed before moving, since the nested Move could raise the stop again.
            walker.OnStop -= TurnBack;
            walker.Move(new Vector3(-9, 0, 0));
        }
    }

    /// <summary>
    /// The wait is cut to the last moment within 3 seconds at which a loop ends. A loop of 2 played
    /// to 0.75 has 0.5 left, and one more makes 2.5; a loop of 0.8 played to 0.625 has 0.3 left,
    /// and three more make 2.7. Without an animator the 3 stays.
    /// </summary>
    [Theory]
    [InlineData(2, 0.75f, 2.5f)]
    [InlineData(0.8f, 0.625f, 2.7f)]
    [InlineData(0, 0, 3)]
    public void A_rest_ends_with_a_loop_of_what_the_character_is_doing(float length, float played, float expected)
    {
        if (length > 0)
        {
            unit.Appearance.Animator = unit.SceneObject.Add<Animator>();
            unit.Appearance.Animator.Controller = new() { States = { ["Idle"] = new() { Length = length } } };
            unit.Appearance.Animator.Play("Idle", played);
        }
        Assert.Equal(expected, unit.GetRandomWaitTime(3), 0.001f);
    }

    [Fact]
    public void A_pause_holds_it_wherever_it_is_and_ends_with_its_time_or_when_it_leaves()
    {
        unit.Move(new Vector3(9, 0, 0));
        Pass(1);
        unit.Pause(2);
        var place = unit.Transform.Position;
        Pass(1.9f);
        Assert.Equal(place, unit.Transform.Position);
        Pass(1);
        Assert.NotEqual(place, unit.Transform.Position);
        unit.Pause(5);
        unit.SceneObject.IsOn = false;
        // Neither the pause that was running nor one asked for while the unit is off may survive
        // until it is switched on again.
        unit.Pause(5);
        unit.SceneObject.IsOn = true;
        Assert.False(unit.IsPaused);
    }

    [Fact]
    public void It_wanders_over_waypoints_and_leaves_room_for_others()
    {
        var (path, points) = Square();
        var other = Join<Unit>(Vector3.Zero);
        unit.MoveAround(path, null);
        other.MoveAround(path, points[0]);
        var seen = new HashSet<UnitPathPosition?>();
        for (var i = 0; i < 200; i++)
        {
            Pass(0.5f);
            seen.Add(unit.UsedPoint);
            // Each unit is counted at exactly one waypoint or at none, so users and units without
            // a point always add up to 2. A point not released on leaving would push the sum
            // higher.
            Assert.Equal(2, points.Sum(point => point.Users) + (unit.UsedPoint == null ? 1 : 0) + (other.UsedPoint == null ? 1 : 0));
        }
        Assert.True(seen.IsSupersetOf(points));
        // Switching a unit off must free its waypoint too, or others would go on avoiding it.
        unit.SceneObject.IsOn = other.SceneObject.IsOn = false;
        Assert.All(points, point => Assert.Equal(0, point.Users));
    }

    [Fact]
    public void Where_no_way_leads_on_the_walk_ends()
    {
        var (from, to) = (Point(new(3, 0, 0)), Point(new(6, 0, 0)));
        var path = new UnitPath(new UnitPath.Transition(UnitPath.TransitionType.OneWay, from, to));
        path.Init();
        unit.MoveAround(path, from);
        Pass(20);
        Assert.False(unit.IsMoveRoutineActive);
        Assert.Equal("stop", heard[^1]);
        // The unit may stop anywhere on the ground of the last waypoint, so its exact position
        // isn't compared.
        Assert.True(UnitPath.IsInside(to, unit.Transform.Position));
    }

    /// <summary>
    /// Only the third node is raised, so paths of one or two nodes stay on the ground. With five
    /// the way goes up and comes down again, and two puffs are expected.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(5, 2)]
    public void A_path_is_followed_however_short_and_raises_dust_where_it_leaves_the_ground(int nodes, int dust)
    {
        var puffs = 0;
        Effects.OnEffectRequested += (_, name) => puffs += name == "DustSmall" ? 1 : 0;
        // The nodes are added while the path is off, so they are in place when it starts up.
        var path = new SceneObject("path") { IsOn = false };
        for (var i = 0; i < nodes; i++)
            new SceneObject("node", path.Transform).Transform.LocalPosition = new(1 + 2 * i, i == 2 ? 1 : 0, 0);
        var way = path.Add<BezierPath>();
        path.IsOn = true;
        Assert.True(unit.Move(way));
        Frames(4);
        // Some frames take no time at all.
        Frames(1, 0);
        Pass(20);
        Assert.False(unit.IsMoveRoutineActive);
        // The last node lies at X = 2 * nodes - 1, and the unit may stop up to 0.5 before it or
        // 0.1 beyond.
        Assert.InRange(unit.Transform.Position.X, 2 * nodes - 1.5f, 2 * nodes - 0.9f);
        Assert.Equal(dust, puffs);
    }

    [Fact]
    public void People_of_the_town_walk_around_what_is_closed_and_not_through_it_after_a_pause()
    {
        // Column 10 is closed up to row 15, so the only way across leads around through the rows
        // above it.
        WalkGround.Current = new(20, 20, Vector2.Zero, (x, z) => x != 10 || z > 15);
        var walker = Join<TownUnit>(new(7.5f, 0, 5.5f));
        walker.Move(new Vector3(13.5f, 0, 5.5f));
        Pass(2);
        // The pause falls in the middle of the detour. Afterwards the walker has to keep to the
        // found way instead of heading straight for its goal through the wall, so the ground is
        // checked after every frame.
        walker.Pause(3);
        for (var i = 0; i < 600; i++)
        {
            Pass(Frame);
            Assert.True(WalkGround.Current.IsWalkable(walker.Transform.Position), $"{walker.Transform.Position}");
        }
        Assert.InRange(Vector3.Distance(walker.Transform.Position, new(13.5f, 0, 5.5f)), 0, 0.3f);
    }

    [Theory]
    [InlineData(0.4f, false)]
    [InlineData(0.5f, true)]
    public void Nobody_stops_where_somebody_stands(float distance, bool isFree)
    {
        var walker = Join<TownUnit>(new(5, 0, 5));
        walker.Size = 1;
        Join<TownUnit>(Vector3.Zero);
        Assert.Equal(isFree, walker.IsPositionFree(new(distance, 0, 0)));
        // A walker doesn't count as an obstacle to itself.
        Assert.True(walker.IsPositionFree(walker.Transform.Position));
    }

    /// <summary>
    /// Rounded because a quotient such as 1.9 / 0.05 may come out just below 38, and cutting it off
    /// would lose a frame.
    /// </summary>
    static void Pass(float seconds) => Frames((int)MathF.Round(seconds / Frame), Frame);

    static UnitPathPosition Point(Vector3 place) => new SceneObject("point") { Transform = { Position = place } }.Add<UnitPathPosition>();

    static (UnitPath, UnitPathPosition[]) Square()
    {
        var points = new[] { Point(new(0, 0, 0)), Point(new(4, 0, 0)), Point(new(4, 0, 4)), Point(new(0, 0, 4)) };
        // The remainder links the last point back to the first and closes the ring.
        var path = new UnitPath([.. points.Select((point, i) => new UnitPath.Transition(UnitPath.TransitionType.MoveAlong, point, points[(i + 1) % 4]))]);
        path.Init();
        return (path, points);
    }

    T Join<T>(Vector3 place) where T : Unit, new()
    {
        var joined = new SceneObject("unit") { Transform = { Position = place } }.Add<T>();
        joined.OnStart += (_, _) => heard.Add("start");
        joined.OnStop += _ => heard.Add("stop");
        return joined;
    }
}
