/*
 * Shows an input field, emptied at each Init, whose changes go to the dialog's onChange until the
 * part is disabled.
 */
namespace Tervik.Town.Dialogs;

public sealed class UIDialogInput : UIDialogPart
{
    [Designer] InputField inputField = null!;
    [Designer] Text backgroundText = null!;

    public string InputData => inputField.Value;

    public override void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed)
    {
        var input = (UIDialog.TextInput)data;
        (backgroundText.Value, inputField.Value) = (input.backgroundText ?? "", "");
        // Set after the field is emptied, so emptying can't call it.
        inputField.Changed = input.onChange;
    }

    protected override void OnDisable() => inputField.Changed = null;
}
