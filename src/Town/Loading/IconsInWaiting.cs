namespace Tervik.Town.Loading;

/// <summary>Has the icons painted that the player may meet soon, so that his first windows don't open with blanks.</summary>
public sealed class IconsInWaiting : Component
{
    /// <summary>Until the town has been drawn and there is time for more.</summary>
    const float Patience = 1;

    /// <summary>Shops show what comes next too.</summary>
    [Designer] int levelsAhead = 1;

    /// <summary>Those that windows get only when they open.</summary>
    [Designer] Sprite[] others = [];

    protected override void OnWake() => Player.OnAfterLoaded += Paint;

    protected override void OnDestroy() => Player.OnAfterLoaded -= Paint;

    void Paint(Player player, bool firstLoad)
    {
        var level = player.level + levelsAhead;
        var goods = ItemDatabase.Instance.Entries.OfType<ItemData>().Where(item => item.Level <= level).Select(item => item.Icon);
        var buildings = EntityDatabase.Instance.Entries.OfType<EntityData>().Where(IsSold).Select(entity => entity.IconGUI);
        foreach (var icon in goods.Concat(buildings))
            Paint(icon);
        if (firstLoad)
            Run(PaintWindows());

        bool IsSold(EntityData entity) => entity.GetData<ComponentShopData>()?.GetMinLevel() is { } opens && opens > 0 && opens <= level;
    }

    /// <summary>One a frame, so that an icon that is wanted at once needn't wait for them.</summary>
    IEnumerator PaintWindows()
    {
        yield return Wait.Seconds(Patience);
        var images = Scenes.FindAll<WindowBase>(withInactive: true).SelectMany(window => window.SceneObject.GetAllInChildren<Image>(withInactive: true));
        foreach (var icon in others.Concat(images.Select(image => image.Sprite)).Distinct().ToList())
        {
            Paint(icon);
            yield return null;
        }
    }

    /// <summary>An icon is painted when somebody first asks for its texture.</summary>
    static void Paint(Sprite? icon) => _ = icon?.Texture;
}
