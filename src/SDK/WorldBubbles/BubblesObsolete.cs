/*
 * Builds single bubbles and shows them over a thing. The methods that begin with B copy a template
 * through Bubbles.BPrefab and fill the copy, which belongs to no group yet; they give null without
 * a template. The Show methods hand such a bubble to Bubbles.ShowCustom under a fixed key, and the
 * Hide methods find the group again by that key. The groups themselves are kept by the thing's
 * BubbleNode.
 */
namespace Tervik.SDK.WorldBubbles;

/// <summary>Short ways to single bubbles, from before there were groups of them.</summary>
public static class BubblesObsolete
{
    const string IconKey = "_icon", ConfirmKey = "Confirm", CancelKey = "Cancel";
    const float LongestDropDelay = 1;

    /// <summary>How far the buttons float above the usual place.</summary>
    static readonly Vector3 confirmOffset = new(0, 1.15f, 0);

    public static Bubble? BClock() => Bubbles.BPrefab(BubbleType.Clock);

    public static Bubble? BSmile() => Bubbles.BPrefab(BubbleType.Smile);

    /// <summary>Period and scale are for the part of it that stirs now and then, if it has one.</summary>
    public static Bubble? BZzz(float period, float scale)
    {
        var bubble = Bubbles.BPrefab(BubbleType.Zzz);
        if (bubble?.GetInChildren<RandomAnimator>() is { } animator)
            (animator.TriggerInterval, animator.Transform.LocalScale) = (period, new(scale));
        return bubble;
    }

    public static BubbleText? BText(float bonus)
    {
        // The float overload of Set rounds to whole percents, halves to the even one, so 0.125
        // reads +12%.
        var bubble = Bubbles.BPrefab<BubbleText>();
        bubble?.Set(bonus);
        return bubble;
    }

    public static BubbleFill? BProgress(Sprite? icon, float progress)
    {
        var bubble = Bubbles.BPrefab<BubbleFill>();
        bubble?.Set(icon, progress);
        return bubble;
    }

    /// <summary>Begins empty, and fills as the caller tells his action how far he is.</summary>
    public static BubbleFill? BProgress(Sprite? icon, ref Action<float>? onProgress)
    {
        var bubble = BProgress(icon, 0);
        // Adding to a delegate makes a new one, so the parameter is a ref and the caller's
        // variable receives it. The handler outlives the bubble, and OrNull turns reports after
        // its end into nothing.
        onProgress += progress => bubble.OrNull()?.Set(progress);
        return bubble;
    }

    public static BubbleIcon? BIcon(Sprite? icon, Action? onClick = null) => Make(BubbleType.Icon, icon, onClick);

    public static BubbleIcon? BIcon(Icons icon, Action? onClick = null) => BIcon(icon.GetSprite(), onClick);

    public static BubbleIcon? BButton(Sprite? icon, Action? onClick) => Make(BubbleType.Button, icon, onClick);

    /// <summary>Bubbles that come together don't move alike.</summary>
    public static BubbleIcon? BDrop(Sprite? icon, Action? onClick)
    {
        var bubble = Make(BubbleType.Drop, icon, onClick);
        if (bubble?.GetInChildren<Animator>() is not { } animator)
            return bubble;
        // "start" holds from now until a delay drawn for this bubble, between 0 and 1 second, has
        // passed and "on" follows.
        animator.Play("start");
        bubble.CallTimeout(() => animator.Play("on"), Chance.Range(0, LongestDropDelay));
        return bubble;
    }

    public static BubbleGroup? ShowIcon(SceneObject thing, Sprite? icon, Action? onConfirm) => Show(thing, IconKey, BIcon(icon, onConfirm));

    /// <param name="delay">Seconds until it goes by itself.</param>
    public static BubbleGroup? ShowIcon(SceneObject thing, Sprite? icon, float delay, Action? onConfirm)
    {
        var group = ShowIcon(thing, icon, onConfirm);
        Bubbles.Hide(group, delay);
        return group;
    }

    public static void HideIcon(SceneObject thing) => Bubbles.Hide(thing.Transform, IconKey, 0);

    public static void HideConfirm(SceneObject thing) => Bubbles.Hide(thing.Transform, ConfirmKey, 0);

    /// <summary>
    /// A cancel group that exists is returned as it is and keeps its former action; onCancel is
    /// then not used.
    /// </summary>
    public static BubbleGroup? ShowCancel(SceneObject thing, Action onCancel) =>
        Bubbles.Get(thing.Transform, CancelKey) ?? Show(thing, CancelKey, BButton(Icons.cancel.GetSprite(), onCancel));

    public static BubbleGroup? ShowConfirm(SceneObject thing, Action doFlip)
    {
        if (Bubbles.Get(thing.Transform, ConfirmKey) is { } known)
            return known;
        var group = Show(thing, ConfirmKey, BButton(Icons.flip.GetSprite(), doFlip));
        // Reached for a new group alone, so repeated calls don't lift it further. BubbleGroup.Fit
        // sets just rotation and scale and leaves this offset.
        group?.Transform.LocalPosition += confirmOffset;
        return group;
    }

    /// <summary>The second of exactly two buttons over a thing.</summary>
    public static BubbleButton? GetConfirmBubble(SceneObject thing) => GetChoice(thing, 1);

    /// <summary>The first of exactly two.</summary>
    public static BubbleButton? GetCancelBubble(SceneObject thing) => GetChoice(thing, 0);

    /// <summary>
    /// Other bubbles in the visible group don't count: two icons and a text give a button, three
    /// icons give null. The index follows the order in which they were added.
    /// </summary>
    static BubbleButton? GetChoice(SceneObject thing, int index) =>
        Bubbles.GetBubbleNode(thing.Transform)?.groupActive?.GetBubbles().OfType<BubbleIcon>().ToList() is { Count: 2 } two ? two[index].Get<BubbleButton>() : null;

    /// <summary>
    /// Without a bubble an earlier group of the key stays; with one, ShowCustom destroys that group
    /// at once and makes another of priority 0.
    /// </summary>
    static BubbleGroup? Show(SceneObject thing, string key, Bubble? bubble) => bubble == null ? null : Bubbles.ShowCustom(thing.Transform, key, bubble);

    static BubbleIcon? Make(BubbleType type, Sprite? icon, Action? onClick)
    {
        var bubble = Bubbles.BPrefab<BubbleIcon>(type)?.Init(icon, SpriteMode.Normal);
        if (onClick != null)
            bubble.AddOnClick(onClick);
        return bubble;
    }
}
