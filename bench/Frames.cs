/*
 * Times Loop.Step with 1,000 and then 10,000 objects, each with a component that moves it, one
 * that counts late frames and one that overrides nothing. The limit grows tenfold along with the
 * objects, so a cost per object that rises with their number uses it up.
 */
namespace Tervik.Bench;

/// <summary>What a frame costs before anything is drawn.</summary>
static class Frames
{
    public static void Measure(Table table)
    {
        Table.Title("A frame with three components on each object");
        foreach (var (objects, limit) in new[] { (1_000, 0.2), (10_000, 2.0) })
        {
            // Without this the objects of the first round would be stepped in the second.
            Statics.Reset();
            for (var i = 0; i < objects; i++)
            {
                var thing = new SceneObject();
                thing.Add<Turning>();
                thing.Add<Counting>();
                thing.Add<Resting>();
            }
            table.Row($"{objects:N0} objects", Table.Seconds(Step, 50) * 1e3, limit, "ms");
            table.Row($"{objects:N0} objects, garbage", Table.Garbage(Step), 0, "B");
        }
        Statics.Reset();
    }

    static void Step() => Loop.Step(1 / 60f);

    sealed class Turning : Component
    {
        float angle;
        protected override void OnFrame() => Transform.LocalPosition = new(angle += Time.Delta, 0, 0);
    }

    sealed class Counting : Component
    {
        int frames;
        protected override void OnLateFrame() => frames++;
    }

    sealed class Resting : Component;
}
