namespace Tervik.Town.Windows;

/// <summary>Shows what the player could sell, a tab for each kind of goods.</summary>
public sealed class MarketWindow : WindowBase
{
    [Designer] TabRow tabs = null!;
    [Designer] PooledScrollPanel list = null!;
    [Designer] SceneObject emptyNote = null!;

    /// <summary>The category of items on each tab.</summary>
    [Designer] List<string> categories = [];

    public override void Initialize()
    {
        base.Initialize();
        tabs.Changed = _ => ShowGoods();
    }

    protected override void OnOpen()
    {
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        ShowGoods();
    }

    protected override void OnClose() => PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;

    void OnItemsUpdate(int id, double count, SceneObject? source) => ShowGoods(stays: true);

    void ShowGoods(bool stays = false)
    {
        if (!IsOpened || tabs.Chosen < 0)
            return;
        var shown = categories[tabs.Chosen];
        var goods = PlayerItems.Current.GetItems(item => item.Count > 0 && item.Data!.Settings.CategoryName == shown).OrderBy(item => item.id).ToList();
        emptyNote.IsOn = goods.Count == 0;
        if (stays)
            list.Replace(goods);
        else
            list.Set(goods, true);
    }
}
