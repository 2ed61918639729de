namespace Tervik.Town.Dialogs;

/// <summary>Draws a part of the dialog. It is used again and again, so it has to show everything anew each time.</summary>
public abstract class UIDialogPart : Component
{
    /// <param name="onClosed">Called when the dialog is closed without a button; the part may add to it.</param>
    public abstract void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed);

    /// <summary>The dialog is complete and open.</summary>
    public virtual void OnShown() { }
}
