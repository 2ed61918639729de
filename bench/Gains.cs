/*
 * Sends ten effects of 20 pieces each to one target on a canvas, and measures time and garbage of
 * a frame while they fly.
 */
namespace Tervik.Bench;

/// <summary>What it costs to let gains fly to their counters.</summary>
static class Gains
{
    const int Effects = 10, Pieces = 20;

    public static void Measure(Table table)
    {
        Table.Title("200 pieces in flight");
        Statics.Reset();
        Assets.Open(ContentFiles.Shipped);
        var canvas = SceneObject.NewRect("Canvas").Add<Canvas>();
        var target = SceneObject.NewRect("Target", canvas.Transform).Transform;
        target.LocalPosition = new(500, 300, 0);
        var item = ItemDatabase.Instance["coin"];
        var flying = Assets.Get<Template>("flying-items");
        for (var i = 0; i < Effects; i++)
        {
            var effect = flying.Copy<AttractedParticles>(canvas.Transform);
            // They would arrive before they are measured.
            (effect.Get<ParticleSystem>()!.Life, effect.Get<ParticleSystem>()!.Most) = (1e6f, Pieces);
            effect.Play(item, Pieces, canvas.Transform, target, null, null, null);
            effect.Get<ParticleSystem>()!.Emit(Pieces);
        }
        // A second passes before measuring, so that the work of the launch doesn't count as the
        // cost of a frame.
        for (var i = 0; i < 60; i++)
            Step();
        table.Row("a frame", Table.Seconds(Step, 200) * 1e3, 0.5, "ms");
        table.Row("garbage", Table.Garbage(Step), 0, "B");
        Statics.Reset();
    }

    /// <summary>
    /// The draw list is refreshed as well, so the numbers hold more than the movement of the
    /// pieces.
    /// </summary>
    static void Step()
    {
        Loop.Step(1 / 60f);
        DrawList.Refresh();
    }
}
