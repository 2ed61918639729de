/*
 * Counts templates first and windows after them as one ring of pages. Show clears away the old
 * page, then copies a template or opens a window, and the arrow keys lead there through Next and
 * Previous.
 */
namespace Tervik.Town.Gallery;

/// <summary>Leafs through templates and windows, one at a time.</summary>
public sealed class Pages : Component
{
    [Designer] List<SceneObject> pages = [];
    [Designer] Text title = null!;

    /// <summary>Holds the pages of the interface; those of the world stand in the scene.</summary>
    [Designer] Transform holder = null!;

    readonly IReadOnlyList<Showcase> windows = Showcase.All;
    SceneObject? shown;

    public int Count => pages.Count + windows.Count;
    public int Current { get; private set; }

    public void Next() => Show(Current + 1);
    public void Previous() => Show(Current - 1);

    public void Show(int page)
    {
        shown?.DestroyNow();
        shown = null;
        GUIManager.CloseAllWindows(forced: true);
        // Wraps at both ends: of 10 pages, -1 gives 9 and 10 gives 0. Count must not be 0.
        Current = (page + Count) % Count;
        title.Value = $"{(Current < pages.Count ? ShowTemplate(pages[Current]) : ShowWindow(windows[Current - pages.Count]))}  {Current + 1}/{Count}";
    }

    protected override void OnStart() => Show(0);

    protected override void OnFrame()
    {
        // While something has the focus, the arrow keys don't turn pages.
        if (UIEvents.Focus == null && Input.WasPressed(Key.Right))
            Next();
        if (UIEvents.Focus == null && Input.WasPressed(Key.Left))
            Previous();
    }

    string ShowTemplate(SceneObject template)
    {
        // A template without a Rect belongs to the world and gets no parent.
        shown = template.Copy(template.Rect == null ? null : holder);
        return template.Name;
    }

    static string ShowWindow(Showcase window)
    {
        window.Open();
        return window.Name;
    }
}
