/*
 * Act finds the bubble node of each chosen target, and Show either clears the icon group there or
 * fills it and sets when it goes.
 */
namespace Tervik.Town.Lessons;

/// <summary>Floats a picture over the targets for a while, or takes it away when there is none to show.</summary>
[StageName("Visual/Bubble")]
public sealed class TutorialActionShowBubble : TutorialActionAtOnce
{
    const string GroupKey = "_icon";
    const float LeavePause = 0.1f;

    [Designer] bool FirstTargetOnly { get; set; } = true;

    /// <summary>In seconds; at 0 it stays.</summary>
    [Designer] float Time { get; set; } = 5;
    [Designer] Sprite? Icon { get; set; }
    [Designer] Bubble? CustomBubble { get; set; }

    protected override void Act()
    {
        // The first target is taken before its node is looked up, so if it has none, nothing
        // changes.
        foreach (var target in FirstTargetOnly ? GetTargetObjects().Take(1) : GetTargetObjects())
            if (Bubbles.GetBubbleNode(target.Transform) is { } node)
                Show(node);
    }

    void Show(BubbleNode node)
    {
        if (CustomBubble == null && Icon == null)
        {
            node.GroupRemove(GroupKey, 0, LeavePause);
            node.UpdateHidden();
            return;
        }
        node.SetHidden(false);
        var group = node.GroupAdd(GroupKey, 0, true);
        // An icon alone goes straight into the group; with a prefab it is set only if that is a
        // BubbleIcon.
        if (CustomBubble == null)
            group.Icon(Icon);
        else if (group.AddPrefab(CustomBubble) is BubbleIcon picture && Icon != null)
            picture.Set(Icon, SpriteMode.Normal);
        // At 5 the group is told to go after five seconds.
        if (Time > 0)
            group.RemoveGroup(Time, LeavePause);
    }
}
