/*
 * Ties its button to the window class set in the designer, listening for clicks only while the
 * component is enabled.
 */
namespace Tervik.SDK.GUI;

/// <summary>Lets a button open a window.</summary>
public sealed class OpenButton : Component
{
    [Designer] TypeSerialized window = new();

    protected override void OnEnable() => Get<Button>()!.Clicked.Raised += OpenWindow;
    protected override void OnDisable() => Get<Button>()!.Clicked.Raised -= OpenWindow;

    void OpenWindow() => GUIManager.GetWindow(window.Type!)?._OpenUGUI();
}
