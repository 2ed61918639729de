namespace Tervik.Town.Windows;

/// <summary>Shows what the market buys, a tab for each kind of goods.</summary>
public sealed class MarketWindow : WindowBase
{
    [Designer] TabRow tabs = null!;
    [Designer] PooledScrollPanel list = null!;

    /// <summary>The category of items on each tab.</summary>
    [Designer] List<string> categories = [];

    public override void Initialize()
    {
        base.Initialize();
        tabs.Changed = ShowGoods;
    }

    public void Toggle()
    {
        if (IsOpened)
            Close();
        else
            Open();
    }

    protected override void OnOpen() => ShowGoods(Math.Max(0, tabs.Chosen));

    void ShowGoods(int tab) =>
        list.Set(ItemDatabase.Instance.Where(item => item.Settings.CategoryName == categories[tab]).ToList(), true);
}
