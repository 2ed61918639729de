namespace Tervik.SDK.Lists;

/// <summary>A row of a list, and the base of the small widgets that stand in lists: icons, tabs, counters.</summary>
public class GUIItem : Component
{
    /// <summary>The row's number in its list.</summary>
    public int index { get; set; }

    /// <summary>The sound with which it appears; none if empty.</summary>
    [Designer(Names = typeof(AudioClip))] public string SoundOnAppear { get; set; } = "";

    public bool IsInitialized { get; protected set; }

    public static Color GoodColor => FontColorSettings.GoodColor;
    public static Color GoodOutlineColor => FontColorSettings.GoodOutlineColor;
    public static Color BadColor => FontColorSettings.BadColor;
    public static Color BadOutlineColor => FontColorSettings.BadOutlineColor;
    public static Color StandartColor => FontColorSettings.StandartColor;
    public static Color StandartOutlineColor => FontColorSettings.StandartOutlineColor;
    public static Color WarningColor => FontColorSettings.WarningColor;

    /// <summary>Call it first from whatever fills the item.</summary>
    public virtual void Init()
    {
        if (!IsInitialized)
            PlayAppearSound();
        IsInitialized = true;
    }

    /// <summary>The item is out of use; the next time it appears anew.</summary>
    public virtual void Deinit() => IsInitialized = false;

    /// <summary>Colours a text, and its outline and shadow to match.</summary>
    public static void ExtendedChangeColor(Color color, Text text)
    {
        text.Color = color;
        var outlineColor = color == BadColor ? BadOutlineColor : color == GoodColor ? GoodOutlineColor : StandartOutlineColor;
        if (text.Get<Outline>() is { } outline)
            outline.Color = outlineColor;
        if (text.Get<Shadow>() is { } shadow)
            shadow.Color = outlineColor;
    }

    protected void PlayAppearSound()
    {
        if (SoundOnAppear != "")
            AudioController.Play(SoundOnAppear, 1);
    }
}
