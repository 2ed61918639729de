namespace Tervik.Town.Windows;

/// <summary>Tabs side by side, of which always one is chosen. Each may have a page that it shows.</summary>
public sealed class TabRow : Component
{
    [Designer] List<Tab> tabs = [];
    [Designer] List<SceneObject> pages = [];

    public Action<int>? Changed { get; set; }

    public int Chosen { get; private set; } = -1;

    public void Choose(int index)
    {
        if (index == Chosen)
            return;
        Chosen = index;
        for (var i = 0; i < tabs.Count; i++)
            tabs[i].Show(i == index);
        for (var i = 0; i < pages.Count; i++)
            pages[i].IsOn = i == index;
        Changed?.Invoke(index);
    }

    protected override void OnStart()
    {
        for (var i = 0; i < tabs.Count; i++)
        {
            var index = i;
            tabs[i].Get<Button>()!.Clicked.Raised += () => Choose(index);
        }
        if (Chosen < 0)
            Choose(0);
    }
}
