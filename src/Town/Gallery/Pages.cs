namespace Tervik.Town.Gallery;

/// <summary>Leafs through templates, one at a time.</summary>
public sealed class Pages : Component
{
    [Designer] List<SceneObject> pages = [];
    [Designer] Text title = null!;

    /// <summary>Holds the pages of the interface; those of the world stand in the scene.</summary>
    [Designer] Transform holder = null!;

    SceneObject? shown;

    public int Count => pages.Count;
    public int Current { get; private set; }

    public void Next() => Show(Current + 1);
    public void Previous() => Show(Current - 1);

    public void Show(int page)
    {
        shown?.DestroyNow();
        Current = (page + pages.Count) % pages.Count;
        var template = pages[Current];
        title.Value = $"{template.Name}  {Current + 1}/{pages.Count}";
        shown = template.Copy(template.Rect == null ? null : holder);
    }

    protected override void OnStart() => Show(0);

    protected override void OnFrame()
    {
        if (UIEvents.Focus == null && Input.WasPressed(Key.Right))
            Next();
        if (UIEvents.Focus == null && Input.WasPressed(Key.Left))
            Previous();
    }
}
