/*
 * Checks who keeps a scene object alive: a DisposeableSceneObject owns it, and WeakSceneObject
 * values can share such an owner. The object is destroyed by the next frame once its owner is
 * disposed or collected. Helpers create the references in calls of their own, so that a forced
 * collection finds them gone.
 */
using System.Runtime.CompilerServices;

namespace Tervik.SDK.Tests.Objects;

public class ReferenceTests : FreshRun
{
    readonly SceneObject picture;

    public ReferenceTests()
    {
        picture = new SceneObject("picture");
        new SceneObject().Add<Delay>();
        Frames(1);
    }

    [Fact]
    public void Disposing_destroys_in_the_next_frame_and_only_once()
    {
        var owner = new DisposeableSceneObject<SceneObject>(picture);
        owner.Dispose();
        owner.Dispose();

        // Ref is empty at once, though the picture itself lives until the next frame.
        Assert.Null(owner.Ref);
        Assert.True(picture.IsAlive());
        Frames(1);
        Assert.False(picture.IsAlive());
        Assert.Null((DisposeableSceneObject<SceneObject>?)picture);
    }

    [Fact]
    public void A_picture_dies_with_its_last_holder()
    {
        var reference = Hold(picture);
        Collect();
        Frames(1);

        Assert.False(picture.IsAlive());
        Assert.False(reference.Exists());
        Assert.Equal(-1, reference.GetHashCode());
    }

    [Fact]
    public void Losing_a_reference_does_not_harm_those_who_hold_the_owner()
    {
        var owner = Owner(picture);
        Collect();
        Frames(1);

        Assert.Same(picture, owner.Ref);
        Assert.True(picture.IsAlive());
    }

    [Fact]
    public void References_are_equal_when_they_share_an_owner()
    {
        WeakSceneObject<SceneObject> a = picture, b = picture;
        var owner = a.Get();
        Assert.True(a != b);
        // Two conversions of the same picture are not equal; they become so when b takes over a's
        // owner.
        b.Set(owner);
        Assert.True(a == b);
        GC.KeepAlive(owner);
    }

    /// <summary>
    /// Not inlined, so that no temporary in the test's own frame keeps the owner reachable.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakSceneObject<SceneObject> Hold(SceneObject thing) => new(thing);

    [MethodImpl(MethodImplOptions.NoInlining)]
    static DisposeableSceneObject<SceneObject> Owner(SceneObject thing) => new WeakSceneObject<SceneObject>(thing).Get()!;

    /// <summary>
    /// The first pass queues the finalizers, the wait lets them run, and the second frees what they
    /// had kept.
    /// </summary>
    static void Collect()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
    }
}
