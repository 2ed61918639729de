namespace Tervik.SDK.GUI;

/// <summary>A part of a dialog, as whoever asks for the dialog describes it.</summary>
public abstract record DialogElement;

public record BackgroundDefault : DialogElement;

public sealed record BackgroundAlt : BackgroundDefault;

/// <param name="Item">Shown on the button.</param>
public record ButtonDefault(string Text, Action? Action, Item? Item, bool CallOnClose) : DialogElement;

public sealed record ButtonBlue(string Text, Action? Action, Item? Item, bool CallOnClose) : ButtonDefault(Text, Action, Item, CallOnClose);

public sealed record ButtonRed(string Text, Action? Action, Item? Item, bool CallOnClose) : ButtonDefault(Text, Action, Item, CallOnClose);

public sealed record ButtonConfirm(Action? Action, bool CallOnClose) : ButtonDefault("", Action, null, CallOnClose);

/// <summary>Its text is the name under which the video pays.</summary>
public sealed record ButtonVideo(string Text, Action? Action, Item? Item) : ButtonDefault(Text, Action, Item, false);

/// <param name="IsBuyable">Whether the player can buy the items here.</param>
public sealed record ItemList(List<Item> Items, string Title, bool IsBuyable) : DialogElement;

/// <summary>A character who says something; -1 and "" stand for the usual one.</summary>
public sealed record Mob(int id, string animation, string bubbleText) : DialogElement;

public record Progressbar(Sprite? Icon, double Current, double Max) : DialogElement;

/// <summary>How much there is now and will be after an addition.</summary>
public sealed record StorageProgressbar(Sprite? Icon, double Current, double Max) : Progressbar(Icon, Current, Max)
{
    public double Addition => Max - Current;
}

/// <summary>The seconds that have passed of a timer.</summary>
public sealed record TimerProgressbar(Sprite? Icon, long TargetTime, int Length, Action? OnTimerReached, Action? OnSpeedup)
    : Progressbar(Icon, Length - (int)(TargetTime - Clocks.time), Length);

public sealed record SocialCheckBoxes(string Title, bool FbState, bool InstState) : DialogElement;

public sealed record TextInput(string Text, Action<string>? OnChange) : DialogElement;

public sealed record TextLabel(string Text) : DialogElement;
