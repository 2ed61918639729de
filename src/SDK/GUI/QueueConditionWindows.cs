namespace Tervik.SDK.GUI;

/// <summary>Holds while no window is open.</summary>
public sealed class QueueConditionWindows : Delay.Condition
{
    public override bool IsValid => !GUIManager.AnyWindowsOpened(ignoreSecondary: true);

    /// <summary>Only a window that closes can set a call free.</summary>
    public override void Subscribe() => GUIManager.OnWindowClosed += CheckWindow;

    public override void Unsubscribe() => GUIManager.OnWindowClosed -= CheckWindow;

    void CheckWindow(WindowBase window) => CallConditionModified();
}
