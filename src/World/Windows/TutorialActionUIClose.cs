/*
 * Acts in one step: without a target it has all windows closed, otherwise just the target, if
 * open.
 */
namespace Tervik.World.Windows;

/// <summary>Closes a window, or all.</summary>
[StageName("Windows/CloseWindow")]
public sealed class TutorialActionUIClose : TutorialActionAtOnce
{
    [Designer] WindowBase? Target { get; set; }

    protected override void Act()
    {
        if (Target == null)
            GUIManager.CloseAllWindows(true);
        else if (Target.IsOpened)
            Target.Close();
    }
}
