namespace Tervik.Town.Dialogs;

/// <summary>A button that closes the dialog and does something. It may show what that costs.</summary>
public sealed class UIDialogButton : UIDialogPart
{
    /// <param name="CallOnClose">Whether closing the dialog does the same as the button.</param>
    /// <param name="Item">The price that is shown.</param>
    public abstract record Data(string? Text, Action? OnPressed, bool CallOnClose, Item? Item) : UIDialog.Data;

    [Designer] Button Button = null!;
    [Designer] Text? Text;
    [Designer] SceneObject ItemPanel = null!;
    [Designer] Image ItemIcon = null!;
    [Designer] Text ItemCount = null!;

    public override void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed)
    {
        var button = (Data)data;
        if (button.CallOnClose)
            onClosed += button.OnPressed;
        Button.Clicked.Clear();
        Button.Clicked.Raised += () => owner.ExecuteAndClose(button.OnPressed);
        if (Text != null)
            Text.Value = button.Text ?? "";
        ItemPanel.IsOn = button.Item is not null;
        if (button.Item is not { } price)
            return;
        (ItemIcon.Sprite, ItemCount.Value) = (price.Icon, price.Count.ToStringShortened());
    }
}
