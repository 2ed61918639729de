namespace Tervik.SDK;

/// <summary>Writes a text in the player's language.</summary>
public sealed class SwitchLocale : ModeSwitcher.SwitchData
{
    [Designer] public Text? Text { get; set; }
    [Designer] public StringLocale? Tag { get; set; }

    /// <summary>The language may be another one by now.</summary>
    public override bool AlwaysUpdate => true;

    public override void Apply(bool isDefault)
    {
        if (Text.IsAlive())
            Text.Value = Tag?.Text ?? "";
    }
}
