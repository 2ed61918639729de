/*
 * Describes waypoint graphs as short texts such as "A-B B>C" and checks where a character may go
 * from a point, which neighbour it prefers, how far a waypoint's ground reaches and which dead
 * ends are reported. Path parses the text and Point keeps one waypoint per letter, so a test and
 * its path share the same objects.
 */
using static Tervik.World.Paths.UnitPath;

namespace Tervik.World.Tests.Paths;

public class UnitPathTests : FreshRun
{
    readonly Dictionary<string, UnitPathPosition> points = [];

    /// <summary>
    /// "-" leads both ways, "&gt;" only forward, and "=" both ways but not straight back to where
    /// the character came from. Double ways give double results, and a point outside the path gives
    /// none.
    /// </summary>
    [Theory]
    [InlineData("A-B B>C", "A", null, "B")]
    [InlineData("A-B B>C", "B", null, "A C")]
    [InlineData("A-B B>C", "C", "B", "")]
    [InlineData("A=B B=C B=D", "B", "A", "C D")]
    [InlineData("A=B B=C B=D", "B", null, "A C D")]
    [InlineData("A=B", "B", "A", "")]
    [InlineData("A-B A-B", "A", null, "B B")]
    [InlineData("A=B C>B B-D", "B", "A", "D")]
    [InlineData("A-B", "Z", null, "")]
    public void A_character_may_go_on_where_the_ways_lead(string ways, string at, string? from, string expected)
    {
        var path = Path(ways);
        Assert.Equal(expected, string.Join(' ', path.GetConnections(Point(at), from == null ? null : Point(from)).Select(node => node.SceneObject.Name)));
    }

    [Fact]
    public void Everybody_goes_where_the_fewest_others_are()
    {
        var path = Path("A-B A-C A-D A-E");
        foreach (var taken in new[] { "B", "B", "D" })
            new SceneObject("walker").Add<Unit>().UsedPoint = Point(taken);
        var next = Enumerable.Range(0, 30).Select(_ => path.GetNext(Point("A"), null)!.SceneObject.Name).Distinct().Order();
        // B has two users and D one, so only C and E are left; thirty draws make it practically
        // certain that both appear.
        Assert.Equal(["C", "E"], next);
        Assert.Empty(GetLeastUsers([]));
    }

    [Fact]
    public void The_ground_of_a_waypoint_turns_with_it()
    {
        var point = Point("A");
        point.Size = new(2, 4);
        // Size 2 by 4 reaches 1 along X and 2 along Z, edges included and height ignored. After
        // the quarter turn the two reaches swap.
        Assert.True(IsInside(point, new(1, 5, -2)));
        Assert.False(IsInside(point, new(1.01f, 0, 0)));
        point.Transform.LocalAngles = new(0, 90, 0);
        Assert.True(IsInside(point, new(1.9f, 0, 0)));
        Assert.False(IsInside(point, new(0, 0, 1.9f)));
        Assert.All(Enumerable.Range(0, 50), _ => Assert.True(IsInside(point, point.GetRandomPoint(false, null))));
    }

    [Theory]
    [InlineData("A-B B-C")]
    [InlineData("A=B B=C C=A")]
    [InlineData("A>B B=C", "\"B\"", "\"C\"")]
    public void Designers_hear_of_waypoints_without_a_way_on(string ways, params string[] named)
    {
        var mistakes = string.Join('\n', ((IChecked)Path(ways)).FindMistakes());
        Assert.Equal(named.Length > 0, mistakes != "");
        Assert.All(named, name => Assert.Contains(name, mistakes));
    }

    UnitPathPosition Point(string name) => points.TryGetValue(name, out var point) ? point : points[name] = new SceneObject(name).Add<UnitPathPosition>();

    UnitPath Path(string ways)
    {
        // The position of the sign in "-=>" is cast to TransitionType, so the string must keep the
        // order of that enum.
        var path = new UnitPath([.. ways.Split(' ').Select(way => new Transition((TransitionType)"-=>".IndexOf(way[1]), Point(way[..1]), Point(way[2..])))]);
        path.Init();
        return path;
    }
}
