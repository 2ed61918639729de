/*
 * Completes a tutorial step when a window of exactly the set type closes, or, with no type set,
 * once the queue's window condition lets the call through.
 */
namespace Tervik.World.Windows;

/// <summary>Waits until a window is closed, or all are.</summary>
[StageName("Conditions/WindowClosed")]
public sealed class TutorialConditionWindowClosed : TutorialCondition
{
    [Designer] TypeSerialized? WindowType { get; set; }

    /// <summary>
    /// A window that GetWindow returns as null, or one already closing, counts as closed; with no
    /// type set this is false.
    /// </summary>
    protected override bool Holds() => WindowType?.Type is { } type && GUIManager.GetWindow(type) is not { IsOpened: true, isClosing: false };

    protected override void Subscribe()
    {
        if (WindowType?.Type == null)
            Delay.Queue.CallInQueue(this, Complete, QueueConditions.Windows, Delay.Priority.Normal);
        else
            GUIManager.OnWindowClosed += OnClosed;
    }

    protected override void Unsubscribe()
    {
        Delay.RemoveQueue(this);
        GUIManager.OnWindowClosed -= OnClosed;
    }

    protected override string Autoname() => $"{base.Autoname()}: {WindowType?.Type?.Name ?? "None"}";

    void OnClosed(WindowBase window) => CompleteIf(window.GetType() == WindowType?.Type);
}
