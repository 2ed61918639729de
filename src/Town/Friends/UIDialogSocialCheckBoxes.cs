/*
 * Ticks the two boxes as the caller's SocialCheckBoxes says and writes each later change straight
 * to ComponentFBStories. Nothing waits for a confirmation, so closing the dialog takes no tick
 * back, and the data record keeps its first values.
 */
namespace Tervik.Town.Dialogs;

partial class UIDialog
{
    /// <summary>Asks on which networks something is shared.</summary>
    public sealed record SocialCheckBoxes(bool FB, bool Instagram, string? Message) : Data;
}

public sealed class UIDialogSocialCheckBoxes : UIDialogPart
{
    [Designer] Text message = null!;
    [Designer] CheckBoxButton fb = null!;
    [Designer] CheckBoxButton instagram = null!;

    public override void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed)
    {
        var boxes = (UIDialog.SocialCheckBoxes)data;
        (message.Value, fb.Active, instagram.Active) = (boxes.Message ?? "", boxes.FB, boxes.Instagram);
    }

    protected override void OnWake()
    {
        fb.OnChange += isTicked => ComponentFBStories.FB = isTicked;
        instagram.OnChange += isTicked => ComponentFBStories.Instagram = isTicked;
    }
}
