/*
 * Shows a label's text; null becomes empty, so no earlier text stays.
 */
namespace Tervik.Town.Dialogs;

public sealed class UIDialogText : UIDialogPart
{
    [Designer] Text Text = null!;

    public override void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed) => Text.Value = ((UIDialog.Label)data).Text ?? "";
}
