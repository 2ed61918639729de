namespace Tervik.SDK.GUI;

/// <summary>Lets a button close the window on which it stands.</summary>
public sealed class CloseButton : Component
{
    protected override void OnEnable() => Get<Button>()!.Clicked.Raised += CloseWindow;
    protected override void OnDisable() => Get<Button>()!.Clicked.Raised -= CloseWindow;

    void CloseWindow() => GetInParents<WindowBase>()?.Close();
}
