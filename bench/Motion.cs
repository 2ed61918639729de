/*
 * Builds four scenes one after another, with Statics.Reset between them: animators, particles,
 * walkers and colliders. The first three are measured through Loop.Step. The search for a way and
 * the ray are called directly, each with a list that is made once and used again, so that the list
 * itself isn't counted as garbage in each call.
 */
using System.Numerics;

namespace Tervik.Bench;

/// <summary>What it costs to keep a town moving, and to find what the pointer touches in it.</summary>
static class Motion
{
    public static void Measure(Table table)
    {
        Table.Title("A town in motion");
        Statics.Reset();
        var walk = WalkCycle();
        for (var i = 0; i < 1_000; i++)
            Add(walk, i);
        Measure(table, "1,000 animators, six parts each", 0.7);

        Statics.Reset();
        for (var i = 0; i < 100; i++)
        {
            // 50 particles a second that live for one second level off at about 50.
            var smoke = new SceneObject().Add<ParticleSystem>();
            (smoke.IsLooping, smoke.Rate, smoke.Life) = (true, 50, 1);
        }
        Measure(table, "100 effects of 50 particles", 0.5);

        Statics.Reset();
        // The condition holds in strips two cells wide, six apart in both directions. Walkers
        // start and end in such strips: 0 % 6 is 0 and 55 % 6 is 1.
        WalkGround.Current = new(56, 56, Vector2.Zero, (x, z) => x % 6 < 2 || z % 6 < 2);
        for (var i = 0; i < 200; i++)
        {
            var walker = new SceneObject { Transform = { LocalPosition = new(i % 56, 0, 0.5f) } }.Add<WalkAgent>();
            // On arrival the goal is mirrored, from 55.5 to 0.5 and back, so that the walkers
            // don't run out of way.
            walker.Arrived += walker => walker.SetDestination(walker.NextPosition with { Z = 56 - walker.NextPosition.Z });
            walker.SetDestination(new(55 - i % 56, 0, 55.5f));
        }
        Measure(table, "200 walkers", 0.5);
        var way = new List<Vector3>();
        void Find() => WalkGround.Current!.FindWay(new(0.5f, 0, 0.5f), new(55.5f, 0, 55.5f), way);
        table.Row("a way across a town of 56 by 56", Table.Seconds(Find, 10) * 1e3, 0.5, "ms");
        table.Row("garbage", Table.Garbage(Find, 10), 0, "B");

        Statics.Reset();
        for (var i = 0; i < 5_000; i++)
            new SceneObject { Transform = { LocalPosition = new(i % 70, 0, i / 70) } }.Add<BoxCollider>();
        var hits = new List<RayHit>();
        var look = Vector3.Normalize(new(-0.6124f, -0.5f, -0.6124f));
        // The ray starts 100 units back and passes through (35, 0, 35), near the middle of the 70
        // by 72 field.
        void Pick() => Colliders.HitAll(new(new Vector3(35, 0, 35) - 100 * look, look), hits);
        table.Row("a ray through 5,000 colliders", Table.Seconds(Pick, 100) * 1e3, 0.2, "ms");
        table.Row("garbage", Table.Garbage(Pick), 0, "B");
        Statics.Reset();
    }

    static void Measure(Table table, string what, double limit)
    {
        table.Row(what, Table.Seconds(Step, 50) * 1e3, limit, "ms");
        table.Row("garbage", Table.Garbage(Step), 0, "B");
    }

    static void Step() => Loop.Step(1 / 60f);

    static void Add(AnimationClip clip, int number)
    {
        var animal = new SceneObject { Transform = { LocalPosition = new(number % 40, 0, number / 40) } };
        // Each child bears the name of a part in the clip: five that turn and a head that moves.
        foreach (var part in clip.Parts.Keys)
            new SceneObject(part, animal.Transform);
        var animator = animal.Add<Animator>();
        animator.Controller = new() { States = { ["Walk"] = new() { Clip = clip } } };
        // The starting points run from 0 to 0.999, so the animals aren't all in the same pose.
        animator.Play("Walk", number / 1_000f);
    }

    /// <summary>
    /// The last key of each part repeats the first at 0.8, the length of the clip, so the loop
    /// closes without a jump.
    /// </summary>
    static AnimationClip WalkCycle()
    {
        var clip = new AnimationClip { Length = 0.8f, Loop = true };
        foreach (var leg in new[] { "leg", "leg2", "leg3", "leg4", "tail" })
            clip.Parts.Add(leg, new() { Turn = Keys.Parse("0: 25 0 0, 0.4: -25 0 0, 0.8: 25 0 0") });
        clip.Parts.Add("head", new() { Move = Keys.Parse("0: 0 0 0, 0.2: 0 0.02 0, 0.4: 0 0 0, 0.6: 0 0.02 0, 0.8: 0 0 0") });
        return clip;
    }
}
