/*
 * Checks that a path already knows its points, taken from its children in their order, while its
 * object is still switched off.
 */
namespace Tervik.SDK.Tests.Geometry;

public class BezierPathTests : FreshRun
{
    [Fact]
    public void A_way_leads_through_its_children_also_for_whoever_wakes_before_it()
    {
        var road = new SceneObject("road") { IsOn = false };
        for (var x = 0; x < 3; x++)
            new SceneObject("", road.Transform).Transform.LocalPosition = new(x, 0, 0);
        var way = road.Add<BezierPath>();
        Assert.Equal((3, Vector3.UnitX), (way.Count, way[1]));
    }
}
