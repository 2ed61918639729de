namespace Tervik.Town.Dialogs;

// What a dialog can be made of.
partial class UIDialog
{
    /// <summary>Describes a part. Each class has a look of its own, also one that derives from another.</summary>
    public abstract record Data;

    public sealed record Label(string? Text) : Data;

    public record ItemList(IEnumerable<ILabeledIcon> Items, string? Message = null) : Data;

    /// <summary>Items that can be bought here, as far as the player lacks them.</summary>
    public sealed record ItemListBuy(IEnumerable<ILabeledIcon> Items, string? Message = null) : ItemList(Items, Message);

    public record Progressbar(double Current, double Max, Sprite? Icon = null) : Data;

    public sealed record StorageProgressbar(double Current, double Max, double Addition, Sprite? Icon = null) : Progressbar(Current, Max, Icon);

    /// <summary>A bar that fills until a time of the game's clock.</summary>
    public sealed record TimerProgressbar(long TargetTime, double Length, Action? OnTimerReached, Action? OnSpeedup = null, Sprite? Icon = null)
        : Progressbar(Clocks.time + Length - TargetTime, Length, Icon);

    public sealed record TextInput(string? backgroundText, Action<string>? onChange) : Data;

    /// <summary>Offers an item for watching a video, while there is one.</summary>
    public sealed record VideoButton(Item RecievedItem, string ActionID, Action? OnWatched = null) : Data;

    /// <summary>Asks on which networks something is shared.</summary>
    public sealed record SocialCheckBoxes(bool FB, bool Instagram, string? Message) : Data;

    public sealed record ButtonDefault(string? Text, Action? OnPressed = null, bool CallOnClose = false, Item? Item = null)
        : UIDialogButton.Data(Text, OnPressed, CallOnClose, Item);

    public sealed record ButtonBlue(string? Text, Action? OnPressed = null, bool CallOnClose = false, Item? Item = null)
        : UIDialogButton.Data(Text, OnPressed, CallOnClose, Item);

    public sealed record ButtonRed(string? Text, Action? OnPressed = null, bool CallOnClose = false, Item? Item = null)
        : UIDialogButton.Data(Text, OnPressed, CallOnClose, Item);

    /// <summary>Says yes without words.</summary>
    public sealed record ButtonConfirm(Action? OnPressed = null, bool CallOnClose = false, Item? Item = null)
        : UIDialogButton.Data(null, OnPressed, CallOnClose, Item);
}
