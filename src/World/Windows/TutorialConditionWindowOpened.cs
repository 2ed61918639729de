/*
 * Completes a tutorial step when a window of exactly the set type opens, or at the next opening of
 * any if none is set.
 */
namespace Tervik.World.Windows;

/// <summary>Waits until a window is open, or any opens.</summary>
[StageName("Conditions/WindowOpen")]
public sealed class TutorialConditionWindowOpened : TutorialCondition
{
    [Designer] TypeSerialized? WindowType { get; set; }

    /// <summary>
    /// With no type set this is false, so a window that is already open does not count.
    /// </summary>
    protected override bool Holds() => WindowType?.Type is { } type && GUIManager.GetOpened(type) is { isClosing: false };

    protected override void Subscribe() => GUIManager.OnWindowOpened += OnOpened;

    protected override void Unsubscribe() => GUIManager.OnWindowOpened -= OnOpened;

    protected override string Autoname() => $"{base.Autoname()}: {WindowType?.Type?.Name ?? "Any"}";

    void OnOpened(WindowBase window) => CompleteIf(WindowType?.Type == null || window.GetType() == WindowType.Type);
}
