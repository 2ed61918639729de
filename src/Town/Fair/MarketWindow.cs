namespace Tervik.Town.Fair;

/// <summary>Shows what the market buys, a tab for each kind of goods.</summary>
public sealed class MarketWindow : WindowBase
{
    /// <summary>A tab and the category of items on it.</summary>
    public sealed class Page
    {
        [Designer] public Sprite? Icon { get; private set; }
        [Designer] public string Category { get; private set; } = "";
    }

    [Designer] GUIList tabs = null!;
    [Designer] PooledScrollPanel list = null!;
    [Designer] List<Page> pages = [];

    int chosen;

    public void Toggle()
    {
        if (IsOpened)
            Close();
        else
            Open();
    }

    protected override void OnOpen() => ShowGoods(chosen);

    void ShowGoods(int page)
    {
        chosen = page;
        for (var i = 0; i < pages.Count; i++)
            tabs.GetItem<TabItem>(i, true)!.Init(pages[i].Icon, "", i == page, i, ShowGoods);
        list.Set(ItemDatabase.Instance.Where(item => item.Settings.CategoryName == pages[page].Category).ToList(), true);
    }
}
