namespace Tervik.Town.Lessons;

/// <summary>Chooses the bubbles over the entities instead of these themselves.</summary>
[StageName("Targets/SelectBubbleNode")]
public sealed class TutorialActionSelectBubbleNode : TutorialActionAtOnce
{
    [Designer] bool AutoClearTargets { get; set; } = true;

    /// <summary>The group of bubbles; all that float there when there is none of that name.</summary>
    [Designer] string TargetBubble { get; set; } = "";

    protected override void Act()
    {
        if (AutoClearTargets)
            UITargets.Clear();
        foreach (var target in Targets)
            if (target.BubbleNode is { } node)
                UITargets.Add((TargetBubble != "" ? Bubbles.Get(node, TargetBubble)?.SceneObject : null) ?? node.SceneObject);
        if (AutoClearTargets)
            Targets.Clear();
    }
}
