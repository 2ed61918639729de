/*
 * Checks the particle system by counting: how many particles are given off, when they die, where
 * they are and when a system rests. The constructor prepares a stopped system with a fixed seed, a
 * life of 0.5 seconds and no speed, and a test changes only what it needs. A frame lasts 0.1
 * seconds, from which the expected counts follow.
 */
namespace Tervik.Engine.Tests;

public class ParticleTests : FreshRun
{
    readonly ParticleSystem system;

    public ParticleTests()
    {
        system = new SceneObject().Add<ParticleSystem>();
        system.Stop();
        system.SetSeed(1);
        (system.Life, system.Speed) = (0.5f, 0);
    }

    [Fact]
    public void A_run_gives_off_its_particles_and_ends()
    {
        (system.Rate, system.Duration, system.Bursts) = (20, 0.5f, [new() { Count = 5 }, new() { At = 0.3f, Count = 7 }]);
        system.Play();
        Frames(1);
        // A rate of 20 gives 2 per frame, and with the first burst that is 2 + 5 = 7. After four
        // frames it is 8 + 5 + 7 = 20.
        Assert.Equal(7, system.Count);
        Frames(3);
        Assert.Equal(20, system.Count);
        Frames(1);
        Assert.False(system.IsPlaying);
        // The giving off has ended, but the system lives on until its last particle has died.
        Assert.True(system.IsAlive());
        Frames(6);
        Assert.Equal((0, false), (system.Count, system.IsAlive()));
    }

    [Fact]
    public void A_looping_one_goes_on_until_it_is_stopped_and_never_exceeds_its_limit()
    {
        (system.Rate, system.IsLooping, system.Most, system.Duration) = (1000, true, 30, 0.3f);
        system.Play();
        Frames(20);
        Assert.Equal((30, true), (system.Count, system.IsPlaying));
        system.Stop();
        // Stop only ends the supply; the particles present live out their 0.5 seconds. Clear,
        // further below, removes them at once.
        Frames(6);
        Assert.Equal(0, system.Count);
        system.Emit(3);
        system.Clear();
        Assert.False(system.IsAlive());
    }

    [Fact]
    public void Smoke_rests_while_nobody_sees_it()
    {
        var (camera, picture) = (new SceneObject().Add<Camera>(), new Picture());
        system.SceneObject.Add<ParticleRenderer>();
        (system.Rate, system.IsLooping, system.Life, system.Transform.Position) = (10, true, 100, new(0, 0, 20));
        system.Play();
        // In view, ten frames add 10 particles. At a distance of 500 none are added, and back in
        // view the count goes on to 20. The life of 100 keeps any from dying meanwhile.
        Assert.Equal([10, 10, 20], new[] { 20f, 500, 20 }.Select(distance =>
        {
            system.Transform.Position = new(0, 0, distance);
            picture.Gather(camera);
            Frames(10);
            return system.Count;
        }));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 5)]
    public void Particles_stay_behind_unless_they_belong_to_the_object(bool isLocal, float expected)
    {
        system.IsLocal = isLocal;
        system.Emit(1);
        system.Transform.LocalPosition = new(5, 0, 0);
        // A local particle's position is kept relative to the object, so it must be turned into a
        // world position before comparing; otherwise it is one already.
        var place = isLocal ? system.Transform.ToWorld(system.Particles[0].Position) : system.Particles[0].Position;
        Assert.Equal(expected, place.X);
    }

    [Fact]
    public void They_fly_the_way_the_object_points_within_the_spread_and_fall()
    {
        (system.Speed, system.Spread, system.Life, system.Gravity) = (2, 30, 10, 0);
        // Particles leave along the object's own y axis, which this turn lays onto z. Within 30
        // degrees of it, at least 2 × cos 30° = 1.73 of the speed points along z.
        system.Transform.LocalAngles = new(90, 0, 0);
        system.Emit(200);
        foreach (var particle in system.Particles)
            Assert.InRange(Vector3.Dot(particle.Velocity, Vector3.UnitZ), 2 * MathF.Cos(MathF.PI / 6) - 0.001f, 2.001f);
        system.Gravity = 10;
        Frames(10);
        foreach (var particle in system.Particles)
            Assert.True(particle.Position.Y < -3);
    }

    [Fact]
    public void Someone_may_steer_them_and_a_system_below_keeps_the_whole_alive()
    {
        var child = new SceneObject("sparks", system.Transform).Add<ParticleSystem>();
        child.Duration = 0.5f;
        child.Play();
        Assert.True(system.IsAlive());
        Assert.False(system.IsAlive(withChildren: false));
        system.Emit(new Vector3(1, 2, 3));
        // The write reaches the stored particle itself, and 0.05 seconds are over within one
        // frame.
        system.Particles[0].Life = 0.05f;
        Frames(1);
        Assert.Equal(0, system.Count);
    }
}
