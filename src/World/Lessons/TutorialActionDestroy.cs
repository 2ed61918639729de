/*
 * Destroys the script's targets, either at once or after a staggered shrinking. Begin fixes the
 * two arrays to work on; ShrinkAll then starts one Shrink for each thing with a short pause
 * between them, and finally calls DestroyTargets. The stage completes before or after the
 * animation, depending on WaitForAnimation.
 */
namespace Tervik.World.Lessons;

/// <summary>Removes the targets, which may shrink away first. Elements of the interface stay.</summary>
[StageName("Entities/Destroy")]
public sealed class TutorialActionDestroy : TutorialAction
{
    const float ShrinkTime = 0.5f, Pause = 0.1f, LastPause = 0.4f;

    [Designer] bool FirstTargetOnly { get; set; } = true;
    [Designer] bool UseAnimation { get; set; } = true;
    [Designer] bool WaitForAnimation { get; set; }
    [Designer] bool UsePuffEffect { get; set; }

    protected override void Begin()
    {
        // Chosen once, so that what shrinks is also what goes.
        EntityBase[] entities = [.. Targets.Where(target => target.IsAlive())];
        // Objects with a Rect are left out here, which is what spares the interface.
        SceneObject[] things = [.. UITargets.Where(target => target is { Rect: null } && target.IsAlive())];
        // An entity takes precedence: two entities and one thing leave one entity, while no
        // entities and three things leave one thing. The lengths are read before either array is
        // replaced.
        if (FirstTargetOnly)
            (entities, things) = ([.. entities.Take(1)], entities.Length > 0 ? [] : [.. things.Take(1)]);
        if (!UseAnimation)
        {
            DestroyTargets(entities, things);
            Complete();
            return;
        }
        Delay.Coroutine(ShrinkAll(entities, things));
        if (!WaitForAnimation)
            Complete();
    }

    IEnumerator ShrinkAll(EntityBase[] entities, SceneObject[] things)
    {
        yield return null;
        foreach (var place in entities.Select(entity => entity.ViewGameObject).OfType<SceneObject>().Concat(things))
        {
            Delay.Coroutine(Shrink(place));
            yield return Wait.Seconds(Pause);
        }
        // Together with the Pause after the last start this makes 0.1 + 0.4 = 0.5 seconds, the
        // ShrinkTime, so the last thing can finish before it is destroyed.
        yield return Wait.Seconds(LastPause);
        DestroyTargets(entities, things);
        Complete();
    }

    IEnumerator Shrink(SceneObject thing)
    {
        yield return null;
        if (!thing.IsAlive())
            yield break;
        // Read now, since the thing may be destroyed by the time the puff is played.
        var place = thing.Transform.Position;
        TweenScaleMulti.Begin(
            thing, ShrinkTime, thing.Transform.LocalScale, Vector3.One, new(1.2f, 0.9f, 1.2f), new(1.15f, 0.95f, 1.15f), new(1.1f), Vector3.One, Vector3.Zero);
        if (!UsePuffEffect)
            yield break;
        yield return Wait.Seconds(ShrinkTime);
        Effects.Play(place, "Puff");
    }

    static void DestroyTargets(EntityBase[] entities, SceneObject[] things)
    {
        // Checked again, because a target may have gone during the animation.
        foreach (var entity in entities)
            if (entity.IsAlive())
                Guard.Call(entity, entity => entity.Destroy(isClearing: false, removeViewObject: true));
        foreach (var thing in things)
            if (thing.IsAlive())
                thing.Destroy();
    }
}
