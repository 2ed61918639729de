namespace Tervik.SDK;

/// <summary>A bonus with an icon and texts of its own. Features look whether it is there.</summary>
public class BonusAbility : VIP.Bonus
{
    [Designer] Sprite? icon;
    [Designer] StringLocale title = new();
    [Designer] StringLocale infoText = new();

    public override Sprite? Icon => icon;
    public override string Title => title.Text ?? "";
    public override string Description => infoText.Text ?? "";
    public override string ExtraDescription => "";
}
