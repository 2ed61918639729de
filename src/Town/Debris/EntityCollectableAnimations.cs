/*
 * Answers the static collect-animation event with a coroutine that puts a copy of the matching
 * tool's prefab before the collectable and blocks clicks on it until the work has been shown. A
 * copy that carries an EntityCollectableAnimation plays its own routine; any other goes through
 * PlayUsual, which shakes the view, waits and shrinks the tool away.
 */
namespace Tervik.Town.Debris;

/// <summary>Shows the tool at work while something is collected.</summary>
public sealed class EntityCollectableAnimations : Component
{
    /// <summary>What one tool looks like at work.</summary>
    public sealed class ItemAnimation
    {
        [Designer] public ItemData? Data { get; private set; }
        [Designer] public SceneObject? Prefab { get; private set; }
    }

    const byte ClickPriority = 255;

    /// <summary>How far the effect stands before the thing, as the player sees it.</summary>
    const float Nearness = 0.25f;
    const float WorkTime = 3, TimeWithoutAnimator = 5, LeaveTime = 0.4f, RemoveTime = 0.45f;

    /// <summary>The thing trembles under the tool.</summary>
    static readonly Vector3[] tremble = [.. Enumerable.Range(0, 11).Select(stage => new Vector3(stage % 2 == 0 ? 1 : 0.95f))];

    [Designer] ItemAnimation[] Animations = [];

    protected override void OnWake() => EntityCollectable.OnCollectAnimation += OnCollect;

    protected override void OnDestroy() => EntityCollectable.OnCollectAnimation -= OnCollect;

    /// <summary>
    /// Array.Find takes the first entry that fits, so order matters when a tool is listed twice. An
    /// entry without Data serves collectables that need no tool. Null means there is nothing to
    /// play.
    /// </summary>
    IEnumerator? OnCollect(EntityCollectable? collectable) =>
        collectable != null && Array.Find(Animations, one => one.Prefab != null && one.Data == collectable.ItemRequired) is { } found
            ? Animation(collectable, found.Prefab!)
            : null;

    IEnumerator Animation(EntityCollectable owner, SceneObject template)
    {
        var effect = template.Copy();
        effect.Transform.Position = owner.ViewObjectWorldPosition - Nearness * GameCamera.Instance.Transform.Forward;
        effect.IsOn = true;
        var map = owner.GetData<ComponentMapObjectData>();
        // The block is held under this component as its key, so the reset at the end must pass the
        // same one.
        map?.IsClickableSet(this, false, ClickPriority);
        if (effect.Get<EntityCollectableAnimation>() is { } custom)
            yield return Run(custom.PlayAnimation(owner.ViewGameObject!));
        else
            yield return PlayUsual(owner, effect);
        map?.IsClickableReset(this);
    }

    static IEnumerator PlayUsual(EntityCollectable owner, SceneObject effect)
    {
        if (owner.ViewGameObject is { } view)
            TweenScaleMulti.Begin(view, WorkTime, view.Transform.LocalScale, tremble);
        if (effect.GetInChildren<Animator>() is { } animator)
        {
            yield return null;
            // WorkTime is the least: with 1.8 seconds left in the clip it still waits 3, with 4.5
            // left it waits 4.5.
            yield return Wait.Seconds(MathF.Max(WorkTime, animator.CurrentState().TimeLeft));
        }
        else
            yield return Wait.Seconds(TimeWithoutAnimator);
        // The copy may have been destroyed during the wait. Leaving here ends only this inner
        // routine, so Animation still goes on to lift the click block.
        if (!effect.IsAlive())
            yield break;
        TweenScaleMulti.Begin(effect, LeaveTime, effect.Transform.LocalScale, Vector3.One, Vector3.Zero);
        // Slightly longer than LeaveTime, so the shrinking ends before the copy goes. Nothing
        // waits for this, and clicks are allowed again meanwhile.
        Delay.CallIn(effect.Destroy, RemoveTime);
    }
}
