/*
 * Checks that a Pool hands out copies of its templates, takes them back and gives them out again
 * as if new. The constructor registers an arrow whose child carries a Guest, and the tests spawn,
 * despawn and compare which object they get. The Guest writes what it is told into the static list
 * Told, which outlives a test and is therefore cleared at the start. Frames moves time on for
 * delayed returns, 0.1 seconds a frame.
 */
namespace Tervik.Engine.Tests;

public class PoolTests : FreshRun
{
    readonly Pool pool;

    public PoolTests()
    {
        pool = Pool.FindOrMake("gui");
        var arrow = SceneObject.NewTemplate("Arrow", isRect: true);
        arrow.Rect!.AnchoredPosition = new(5, 6);
        SceneObject.NewTemplate("Tip", isRect: true, arrow.Transform).Add<Guest>();
        pool.Register(arrow, preload: 2);
        // Cleared after Register, so nothing told during preloading counts.
        Guest.Told.Clear();
    }

    [Fact]
    public void What_was_given_back_is_handed_out_again_as_new()
    {
        var first = pool.Spawn("Arrow")!;
        // Scale, place and the switch are all spoilt on purpose; Spawn has to set them back to the
        // template's values.
        first.Transform.LocalScale = Vector3.Zero;
        first.Rect!.AnchoredPosition = default;
        first.IsOn = false;
        Pool.Despawn(first);
        Assert.False(first.IsActive);

        var parent = new SceneObject("parent").Transform;
        var second = pool.Spawn("Arrow", parent)!;
        Assert.Same(first, second);
        Assert.Same(parent, second.Transform.Parent);
        Assert.True(second.IsActive);
        Assert.Equal((Vector3.One, new(5, 6)), (second.Transform.LocalScale, second.Rect!.AnchoredPosition));
        // The same object wakes only once, however often it is handed out. What must happen at
        // every use belongs in OnSpawned.
        Assert.Equal("wakes, spawned by gui, despawned, spawned by gui", string.Join(", ", Guest.Told));
    }

    [Fact]
    public void Giving_back_twice_never_hands_one_object_to_two_users()
    {
        var first = pool.Spawn("Arrow")!;
        Pool.Despawn(first);
        Pool.Despawn(first);
        // Had the second Despawn put the arrow in again, both calls would return it.
        Assert.NotSame(pool.Spawn("Arrow"), pool.Spawn("Arrow"));
    }

    [Fact]
    public void A_late_return_spares_the_next_user()
    {
        var arrow = pool.Spawn("Arrow")!;
        // This return falls due at 1.0 seconds, but the arrow is given back by hand at 0.5 and
        // handed out again. The old return must be forgotten, or it would take the arrow from its
        // next user.
        Pool.Despawn(arrow, 1);
        Frames(5);
        Pool.Despawn(arrow);
        Assert.Same(arrow, pool.Spawn("Arrow"));
        // Due at 0.5 + 2 = 2.5 seconds. The checks are at 2.0, when the old return is long past,
        // and at 2.6.
        Pool.Despawn(arrow, 2);
        Frames(15);
        Assert.True(arrow.IsActive);
        Frames(6);
        Assert.False(arrow.IsActive);
    }

    [Fact]
    public void A_copy_stands_in_its_place_when_it_wakes()
    {
        var parent = new SceneObject("parent");
        parent.Transform.LocalPosition = new(1, 0, 0);
        parent.Transform.LocalAngles = new(0, 90, 0);
        pool.Register(SceneObject.NewTemplate("Puff", isRect: false));
        // Place and rotation are meant in the world, so the parent's shift and quarter turn must
        // not show in them.
        var puff = pool.Spawn("Puff", new(3, 2, 1), Quaternion.Identity, parent.Transform)!;
        Assert.True((puff.Transform.Position - new Vector3(3, 2, 1)).Length() < 0.0001f);
        // Only the size of W counts, as a quaternion and its negative are the same rotation.
        Assert.True(MathF.Abs(puff.Transform.Rotation.W) > 0.9999f);
    }

    [Fact]
    public void A_pool_that_stands_somewhere_hands_out_at_the_place_asked_for()
    {
        pool.Transform.LocalPosition = new(7, 7, 7);
        // No parent is given, so the template's (5, 6) is the place in the world, without the
        // pool's own 7.
        Assert.Equal(new(5, 6, 0), pool.Spawn("Arrow")!.Transform.Position);
    }

    [Fact]
    public void One_that_goes_back_as_soon_as_it_comes_is_told_so_once()
    {
        // The Guest sits on the child, so its parent is the arrow. It goes back while Spawn is
        // still at work, and Spawn must not switch it on afterwards.
        Guest.Spawned = guest => Pool.Despawn(guest.Transform.Parent!.SceneObject);
        var arrow = pool.Spawn("Arrow")!;
        // Static, so it would otherwise act in later tests.
        Guest.Spawned = null;
        Assert.Equal((false, "wakes, spawned by gui, despawned"), (arrow.IsActive, string.Join(", ", Guest.Told)));
    }

    [Fact]
    public void Destroyed_copies_and_unknown_names_do_no_harm()
    {
        var arrow = pool.Spawn("Arrow")!;
        Pool.Despawn(arrow);
        // The arrow is destroyed while resting in the pool, which must pass over it and hand out a
        // living one.
        arrow.DestroyNow();
        Assert.True(pool.Spawn("Arrow").IsAlive());
        Assert.Null(pool.Spawn("Hand"));
        Assert.Equal(["The pool \"gui\" has no template \"Hand\"."], TakeErrors());
        pool.SceneObject.DestroyNow();
        Assert.Null(Pool.Find("gui"));
    }

    [Fact]
    public void A_template_of_the_content_needs_no_registration()
    {
        // Found by "Puff", the last part of its id.
        Assets.Add(new Template(SceneObject.NewTemplate("Puff", isRect: false)) { Id = "effects/Puff" });
        var puff = pool.Spawn("Puff")!;
        Assert.Equal("Puff", puff.Name);
        Pool.Despawn(puff);
        Assert.Same(puff, pool.Spawn("Puff"));
    }

    /// <summary>
    /// Sits on the child of the template, so the tests also show that components below the root are
    /// told.
    /// </summary>
    sealed class Guest : Component, IPooled
    {
        public static readonly List<string> Told = [];
        protected override void OnWake() => Told.Add("wakes");
        public static Action<Guest>? Spawned;

        public void OnSpawned(Pool pool)
        {
            Told.Add($"spawned by {pool.SceneObject.Name}");
            Spawned?.Invoke(this);
        }

        public void OnDespawned() => Told.Add("despawned");
    }
}
