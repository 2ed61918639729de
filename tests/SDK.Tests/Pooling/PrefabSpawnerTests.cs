/*
 * Checks that a PrefabSpawner shows a copy of its prefab while it is on, and that a SpawnableProp
 * returns to its pool. The constructor keeps the holder off while the spawner is set up, so a test
 * can still change settings before it switches the holder on. Lamp finds the copy only while it is
 * a child of the spawner.
 */
namespace Tervik.SDK.Tests.Pooling;

public class PrefabSpawnerTests : FreshRun
{
    readonly PrefabSpawner spawner;

    public PrefabSpawnerTests()
    {
        var holder = new SceneObject("holder") { IsOn = false };
        spawner = holder.Add<PrefabSpawner>();
        spawner.Prefab = SceneObject.NewTemplate("lamp", isRect: false);
        spawner.Prefab.Transform.LocalRotation = Angles.ToRotation(new(0, 90, 0));
        spawner.Position = new(0, 1, 0);
    }

    SceneObject? Lamp => spawner.Transform.FindChild("lamp")?.SceneObject;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_copy_is_shown_while_the_spawner_is_on_and_serves_others_if_it_may(bool isPooled)
    {
        spawner.DespawnOnDisable = isPooled;
        spawner.SceneObject.IsOn = true;
        var lamp = Lamp!;
        Assert.Equal((new(0, 1, 0), spawner.Prefab.Transform.LocalRotation), (lamp.Transform.Position, lamp.Transform.LocalRotation));
        spawner.SceneObject.IsOn = false;
        // Without DespawnOnDisable the copy stays under the spawner, merely inactive; with it the
        // copy leaves for the pool. Both ways the next switch-on must bring back the same object.
        Assert.Equal((false, !isPooled), (lamp.IsActive, Lamp != null));
        spawner.SceneObject.IsOn = true;
        Assert.Same(lamp, Lamp);
    }

    [Fact]
    public void A_copy_that_comes_late_waits_its_whole_time_again()
    {
        spawner.SpawnDelay = 0.45f;
        spawner.SceneObject.IsOn = true;
        Frames(2);
        spawner.SceneObject.IsOn = false;
        spawner.SceneObject.IsOn = true;
        // Had the two frames before the switch-off counted, the lamp would appear within these
        // four. The full 0.45 seconds only pass in the fifth.
        Frames(4);
        Assert.Null(Lamp);
        Frames(1);
        Assert.NotNull(Lamp);
    }

    [Fact]
    public void A_pooled_object_goes_back_by_itself_and_tells_once()
    {
        var template = SceneObject.NewTemplate("leaf", isRect: false);
        template.Add<SpawnableProp>();
        var pool = Pool.FindOrMake("leaves");
        pool.Register(template);
        var told = 0;
        var leaf = pool.Spawn("leaf")!.Get<SpawnableProp>()!;
        leaf.onDespawn += () => told++;
        leaf.Run(leaf.ExpireRoutine());
        Frames(2);
        Assert.Same(leaf, pool.Spawn("leaf")!.Get<SpawnableProp>());
        leaf.Despawn();
        // The leaf went back twice but told is still 1, so a handler added for one use is not
        // called for the next.
        Assert.Equal(1, told);
    }
}
