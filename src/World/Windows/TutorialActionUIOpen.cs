/*
 * Finds the window by its class, opens it for the first target if that is wanted and possible,
 * otherwise plainly.
 */
namespace Tervik.World.Windows;

/// <summary>Opens a window, perhaps for the first target.</summary>
[StageName("Windows/OpenWindow")]
public sealed class TutorialActionUIOpen : TutorialActionAtOnce
{
    [Designer] TypeSerialized? Target { get; set; }
    [Designer] bool OpenForTarget { get; set; }

    protected override void Act()
    {
        if (Target?.Type is not { } type)
            return;
        var window = GUIManager.GetWindow(type);
        if (OpenForTarget && window is EntityWindowBase entityWindow && Targets is [var first, ..])
            entityWindow.Open(first);
        else
            window?._OpenUGUI();
        // Null fails this pattern too, so a window that wasn't found also gets the warning.
        if (window is not { IsOpened: true })
            Warn($"{type.Name} doesn't open");
    }
}
