/*
 * Keeps no state beyond the click actions of its two buttons: Set replaces both together, and
 * Confirm or Cancel runs the one stored, if any.
 */
namespace Tervik.SDK.WorldBubbles;

/// <summary>Asks for yes or no right over a thing.</summary>
public sealed class ConfirmBubble : Bubble
{
    [Designer] BubbleButton confirmButton = null!;
    [Designer] BubbleButton cancelButton = null!;

    public void Set(Action? onConfirm, Action? onCancel) => (confirmButton.onClick, cancelButton.onClick) = (onConfirm, onCancel);

    public void Confirm() => confirmButton.onClick?.Invoke();

    public void Cancel() => cancelButton.onClick?.Invoke();
}
