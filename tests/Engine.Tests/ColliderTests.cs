/*
 * Casts rays, mostly straight down from height 10, at boxes of size 1 and checks which collider is
 * hit and how far away. Box makes them on a named layer. No frame passes between a change and the
 * next ray, so colliders must answer for the present state of their objects.
 */
namespace Tervik.Engine.Tests;

public class ColliderTests : FreshRun
{
    static readonly Ray down = new(new(0, 10, 0), -Vector3.UnitY);
    readonly List<RayHit> hits = [];

    [Fact]
    public void A_ray_finds_the_nearest_first_on_the_layers_asked_for()
    {
        var low = Box("low", new(0, 1, 0));
        var high = Box("high", new(0, 5, 0), "Clickable");
        Box("aside", new(3, 5, 0));

        Colliders.HitAll(down, hits);
        Assert.Equal([high, low], hits.Select(hit => hit.Collider));
        // The top of the upper box is at 5 + 0.5, so the ray travels 10 - 5.5 = 4.5, which is also
        // why a reach of 4 misses below.
        Assert.Equal(4.5f, hits[0].Distance, 0.001f);
        Assert.Equal(new(0, 5.5f, 0), hits[0].Point);

        Assert.True(Colliders.TryHit(down, out var hit, layers: Layers.Mask("Default")));
        Assert.Same(low, hit.Collider);
        Assert.False(Colliders.TryHit(down, out _, reach: 4));
    }

    [Fact]
    public void A_collider_follows_its_object_and_is_missing_while_that_rests()
    {
        var box = Box("box", new(7, 0, 0));
        Assert.False(Colliders.TryHit(down, out _));
        box.Transform.Position = Vector3.Zero;
        Assert.True(Colliders.TryHit(down, out _));
        box.SceneObject.IsOn = false;
        Assert.False(Colliders.TryHit(down, out _));
        box.SceneObject.IsOn = true;
        // Moved by 0.8, the box spans 0.3 to 1.3 along X and misses the ray at 0; with a width of
        // 2 it spans -0.2 to 1.8.
        box.Center = new(0.8f, 0, 0);
        Assert.False(Colliders.TryHit(down, out _));
        box.Size = new(2, 1, 1);
        Assert.True(Colliders.TryHit(down, out _));
        box.SceneObject.DestroyNow();
        Assert.False(Colliders.TryHit(down, out _));
    }

    [Fact]
    public void A_turned_and_scaled_box_is_hit_where_it_is_seen()
    {
        var box = Box("box", Vector3.Zero);
        box.Transform.LocalScale = new(4, 1, 0.2f);
        box.Transform.LocalAngles = new(0, 45, 0);
        // The turn lays the long side along the diagonal through (1, -1), about 1.41 from the
        // middle and within its half length of 2. The point (1, 1) lies as far out across the thin
        // side, which reaches only 0.1.
        Assert.True(Colliders.TryHit(new(new(1, 10, -1), -Vector3.UnitY), out var hit));
        Assert.Equal(9.5f, hit.Distance, 0.001f);
        Assert.False(Colliders.TryHit(new(new(1, 10, 1), -Vector3.UnitY), out _));
    }

    [Fact]
    public void Colliders_that_come_and_go_are_never_mistaken_for_one_another()
    {
        var boxes = Enumerable.Range(0, 100).Select(i => Box($"{i}", new(2 * i, 0, 0))).ToList();
        for (var i = 0; i < 100; i += 3)
            boxes[i].SceneObject.DestroyNow();
        for (var i = 0; i < 100; i++)
        {
            // The boxes stand 2 apart and are 1 wide, so each ray can meet only its own, and a
            // destroyed one must leave a miss.
            var isThere = Colliders.TryHit(new(new(2 * i, 10, 0), -Vector3.UnitY), out var hit);
            Assert.Equal((i % 3 != 0, i % 3 != 0 ? boxes[i] : null), (isThere, hit.Collider));
        }
    }

    static BoxCollider Box(string name, Vector3 at, string layer = "Default")
    {
        var thing = new SceneObject(name) { Layer = Layers.Of(layer) };
        thing.Transform.Position = at;
        return thing.Add<BoxCollider>();
    }
}
