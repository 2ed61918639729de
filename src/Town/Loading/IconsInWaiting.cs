namespace Tervik.Town.Loading;

/// <summary>Has the icons painted that the player may meet soon, so that his first windows don't open with blanks.</summary>
public sealed class IconsInWaiting : Component
{
    /// <summary>Shops show what comes next too.</summary>
    [Designer] int levelsAhead = 1;

    protected override void OnWake() => Player.OnAfterLoaded += Paint;

    protected override void OnDestroy() => Player.OnAfterLoaded -= Paint;

    void Paint(Player player, bool firstLoad)
    {
        var level = player.level + levelsAhead;
        var goods = ItemDatabase.Instance.Entries.OfType<ItemData>().Where(item => item.Level <= level).Select(item => item.Icon);
        var buildings = EntityDatabase.Instance.Entries.OfType<EntityData>().Where(IsSold).Select(entity => entity.IconGUI);
        // An icon is painted when somebody first asks for its texture.
        foreach (var icon in goods.Concat(buildings))
            _ = icon?.Texture;

        bool IsSold(EntityData entity) => entity.GetData<ComponentShopData>()?.GetMinLevel() is { } opens && opens > 0 && opens <= level;
    }
}
