/*
 * Fills two check boxes from the dialog's data and writes each change to the static flags of
 * ComponentFBStories. This happens at the tick, not on confirmation, so the next dialog built from
 * those flags starts with it.
 */
namespace Tervik.Town.Sharing;

/// <summary>Remembers on which networks the player wants to share.</summary>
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
