/*
 * Tests the helpers that turn places into ground points and choose among things. They rely on the
 * camera looking at the origin, as the base class leaves it.
 */
namespace Tervik.SDK.Tests.Cameras;

public class PointTests : CameraRun
{
    [Fact]
    public void A_roof_is_seen_where_the_ground_behind_it_is()
    {
        var roof = new Vector3(3, 2, -1);
        var ground = GameCamera.PointFlattenHeight(roof);
        Assert.Equal(0, ground.Y);
        // Moving a point along the line of sight must not change its pixel, so the roof and its
        // ground point are compared on the screen.
        var (seen, expected) = (GameCamera.Camera.WorldToScreen(ground), GameCamera.Camera.WorldToScreen(roof));
        Assert.Equal(expected.X, seen.X, 0.1f);
        Assert.Equal(expected.Y, seen.Y, 0.1f);
        AssertNear(ground, GameCamera.PointRaycast(roof), 0.001f);
    }

    [Fact]
    public void The_middle_of_things_ignores_those_that_are_gone()
    {
        var things = new[] { new Vector3(2, 0, 0), new(4, 0, 2), new(90, 0, 0) }.Select(place => new SceneObject { Transform = { Position = place } }.Transform).ToList();
        // The destroyed thing stays in the list. Counted in, it would pull the middle to x = 32;
        // without it the middle is (3, 0, 1).
        things[2].SceneObject.DestroyNow();
        Assert.True(GameCamera.PointCenter(things, out var center));
        Assert.Equal(new(3, 0, 1), center);
        things.ForEach(thing => thing.SceneObject.DestroyNow());
        Assert.False(GameCamera.PointCenter(things, out _));
    }

    [Fact]
    public void The_nearest_thing_is_one_that_can_be_seen()
    {
        var cows = new[] { new Cow(null), new Cow(new(5, 0, 0)), new Cow(new(2, 0, 0)), new Cow(new(-2, 0, 0)) };
        // Nearness is measured from the point in view. The last two cows are both 2 away from it,
        // and the earlier one wins.
        Assert.Same(cows[2], Camera.FindNearest(cows));
        // The filter lets the cow without a view through, yet it has no place and must be passed
        // over.
        Assert.Same(cows[1], Camera.FindNearest(cows, cow => cow == cows[1] || cow == cows[0]));
        Assert.Null(Camera.FindNearest(cows[..1]));
    }

    sealed class Cow(Vector3? place) : IObjectGetter
    {
        readonly SceneObject? view = place is { } at ? new SceneObject { Transform = { Position = at } } : null;

        /// <summary>
        /// The view stays the same for the cow's whole life, so there are no listeners to keep.
        /// </summary>
        public event Action OnGameObjectChanged { add { } remove { } }

        public SceneObject? GetGameObject() => view;
    }
}
