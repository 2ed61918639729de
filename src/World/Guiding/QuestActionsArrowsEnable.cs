namespace Tervik.World.Guiding;

/// <summary>Shows or hides whatever the script points with, now and later.</summary>
[StageName("Misc/ArrowsEnable")]
public sealed class QuestActionsArrowsEnable : TutorialActionAtOnce
{
    [Designer] bool IsVisible { get; set; } = true;

    protected override void Act() => FloatingGUI.SetVisible(Root, IsVisible);
}
