/*
 * Checks where the sea lies for the camera, for the traffic and for the harbour. The tests enter
 * the town through TownRun and build a Coast from the current map, which tells water from land.
 * Water() turns that into a share of the window.
 */
namespace Tervik.Town.Tests.Landscape;

public class CoastTests : TownRun
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    [InlineData(720, 1280)]
    [InlineData(800, 600)]
    public void Wherever_the_player_looks_water_fills_less_than_half_of_the_window(int width, int height)
    {
        Screen.SetSize(new(width, height));
        Enter();
        foreach (var corner in new Vector3[] { new(90, 0, 90), new(90, 0, -90), new(-90, 0, 90), new(-90, 0, -90) })
        {
            GameCamera.Instance.SetZoom(1);
            GameCamera.Instance.ScrollTo(corner);
            Play(0.1);
            Assert.InRange(Water(), 0, 0.5);
        }
    }

    [Fact]
    public void Carts_come_and_go_on_dry_land()
    {
        Enter();
        var coast = new Coast(Map.Instance);
        var ends = Scenes.Active.Roots.First(thing => thing.Name == "Traffic").GetAllInChildren<BezierPath>().SelectMany(path => path.Nodes).ToList();
        // Beyond is positive out at sea, so zero, the shore itself, still passes as land.
        Assert.All(ends, node => Assert.InRange(coast.Beyond(node.Position), float.MinValue, 0));
    }

    [Fact]
    public void The_harbour_stays_in_the_sea_when_the_player_comes_back()
    {
        Enter();
        var place = Thing("harbour").Transform.Position;
        ComeBack();
        Assert.Equal(place, Thing("harbour").Transform.Position);
        Assert.True(new Coast(Map.Instance).IsWater(place + 3 * Vector3.UnitX));
    }

    /// <summary>The share of the window in which the sea is seen.</summary>
    static double Water()
    {
        var coast = new Coast(Map.Instance);
        // These are the centres of a 30 by 30 grid in viewport coordinates: x = 0 gives about
        // 0.017 and x = 29 about 0.983, so the spots stay off the edges.
        var spots = from x in Enumerable.Range(0, 30) from y in Enumerable.Range(0, 30) select new Vector2(x + 0.5f, y + 0.5f) / 30;
        return spots.Average(spot => coast.IsWater(GameCamera.PointViewport2World(spot)) ? 1.0 : 0);
    }
}
