namespace Tervik.Town.HUD;

/// <summary>Binds a counter of the interface to an item that the player has.</summary>
public sealed class ItemCounter : Component
{
    [Designer] ItemData item = null!;

    public ResourceIndicator Indicator => Get<ResourceIndicator>()!;
    public int ItemId => item.ID;
    public double Owned => PlayerItems.Current?.ItemCount(item.ID) ?? 0;

    protected override void OnEnable()
    {
        Indicator.icon.Sprite = item.Icon;
        Player.OnAfterLoaded += ShowOwned;
        Indicator.Init(Owned);
    }

    protected override void OnDisable() => Player.OnAfterLoaded -= ShowOwned;

    void ShowOwned(Player player, bool isFirst) => Indicator.Init(Owned);
}
