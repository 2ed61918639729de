/*
 * Walks the trees of the root canvases, gathers their active graphics in sheets and flattens the
 * sorted sheets into one list, where a graphic's index becomes its Depth. Refresh drives this: a
 * changed RectTransform.Arrangement makes it collect the sheets anew, while their order is checked
 * on every call, because distances to the camera can change without a rearrangement. Adding or
 * removing a canvas only raises Arrangement, so the shown list and the depths stay as they were
 * until the next Refresh.
 */
namespace Tervik.Engine.UI;

/// <summary>Everything that the canvases show, in the order in which it is drawn. Drawing and the pointer both go by it.</summary>
static class Stage
{
    static readonly List<Canvas> canvases = [];
    static readonly List<Sheet> sheets = [];
    static readonly List<CanvasGroup> groups = [];
    static readonly List<Mask> masks = [];
    static readonly List<Graphic> shown = [];
    /// <summary>
    /// The Arrangement at the last collection; Refresh collects again when the two differ.
    /// </summary>
    static int seenArrangement = -1;

    static Stage() => Statics.OnReset(() =>
    {
        canvases.Clear();
        sheets.Clear();
        groups.Clear();
        masks.Clear();
        shown.Clear();
        seenArrangement = -1;
    });

    /// <summary>All visible elements, lowest first. Call <see cref="Refresh"/> before.</summary>
    public static IReadOnlyList<Graphic> Shown => shown;

    public static IReadOnlyList<Canvas> Canvases => canvases;

    /// <summary>Grows when the list or its order changed.</summary>
    public static int Version { get; private set; }

    public static void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        RectTransform.Arrangement++;
    }

    public static void Remove(Canvas canvas)
    {
        canvases.Remove(canvas);
        canvas.Sheets.Clear();
        RectTransform.Arrangement++;
    }

    /// <summary>Takes in what changed since the last call.</summary>
    public static void Refresh()
    {
        var isRearranged = seenArrangement != RectTransform.Arrangement;
        if (isRearranged)
            CollectSheets();
        RefreshViews();
        // The single | makes SortSheets run after a collection too; with || the new sheets would
        // be listed unsorted.
        if (isRearranged | SortSheets())
            ListShown();
        // Collect adds an outer group or mask before those inside it, so both loops go from the
        // outside in.
        foreach (var group in groups)
            group.Refresh();
        foreach (var mask in masks)
            mask.Refresh();
    }

    static void RefreshViews()
    {
        Camera? known = null;
        var view = Matrix4x4.Identity;
        foreach (var canvas in canvases)
        {
            // AddSheet books a nested canvas's sheet with its root, so only roots pass here, and
            // only once CollectSheets has run.
            if (canvas.Sheets.Count == 0 || canvas.Viewer is not { } camera)
                continue;
            if (camera != known)
                (known, view) = (camera, camera.WorldToPixels);
            canvas.SeeThrough(view);
        }
    }

    static void CollectSheets()
    {
        seenArrangement = RectTransform.Arrangement;
        sheets.Clear();
        groups.Clear();
        masks.Clear();
        foreach (var canvas in canvases)
        {
            canvas.Sheets.Clear();
            if (canvas.IsRoot)
                Collect(canvas.Transform, new(canvas, AddSheet(canvas, canvas), null, null));
        }
    }

    static Sheet AddSheet(Canvas root, Canvas canvas)
    {
        // The running count becomes the sheet's index, the last tie-breaker in Sheet.Compare, so
        // sheets that are otherwise equal keep the order of the tree.
        canvas.Sheet.Clear(root, sheets.Count);
        sheets.Add(canvas.Sheet);
        root.Sheets.Add(canvas.Sheet);
        return canvas.Sheet;
    }

    /// <summary>
    /// Goes depth first and lists parents before children, so within a sheet children lie above
    /// them. Canvases and groups get a loop of their own first, so that they also apply to graphics
    /// on the same object, wherever these stand among its components.
    /// </summary>
    static void Collect(Transform at, Surroundings around)
    {
        var components = at.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Canvas canvas && canvas != around.Root)
            {
                // Leaves out this object's graphics and everything below it.
                if (!canvas.IsActive)
                    return;
                if (canvas.OverridesSorting)
                    around = around with { Sheet = AddSheet(around.Root, canvas) };
            }
            else if (components[i] is CanvasGroup { IsActive: true } group)
            {
                group.Outer = around.Group;
                groups.Add(group);
                around = around with { Group = group };
            }
        // A mask goes into this copy only, so it applies to the children, while graphics beside it
        // keep the outer mask.
        var inside = around;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Graphic { IsActive: true } graphic)
            {
                graphic.Stand(around.Root, around.Group, around.Mask);
                around.Sheet.Graphics.Add(graphic);
            }
            else if (components[i] is Mask { IsActive: true } mask)
            {
                (mask.Canvas, mask.Outer) = (around.Root, around.Mask);
                masks.Add(mask);
                inside = around with { Mask = mask };
            }
        for (var i = 0; i < at.Children.Count; i++)
            if (at.Children[i].SceneObject.IsActive)
                Collect(at.Children[i], inside);
    }

    /// <summary>Returns whether the order changed, as it does when canvases in the world pass each other.</summary>
    static bool SortSheets()
    {
        var isSorted = true;
        for (var i = 0; i < sheets.Count; i++)
        {
            // The loop doesn't stop at the first misplaced pair, since the sort needs the fresh
            // distance of every sheet.
            sheets[i].RefreshDistance();
            isSorted &= i == 0 || Sheet.Compare(sheets[i - 1], sheets[i]) <= 0;
        }
        if (!isSorted)
            sheets.Sort(Sheet.Compare);
        return !isSorted;
    }

    static void ListShown()
    {
        shown.Clear();
        foreach (var sheet in sheets)
        {
            // One past the sheet's last depth: with 10 shown before and 5 graphics here, depths
            // are 10 to 14 and TopDepth is 15. A root with several sheets keeps the value of its
            // highest, which UIEvents gives to hits with a negative depth.
            sheet.Root.TopDepth = shown.Count + sheet.Graphics.Count;
            foreach (var graphic in sheet.Graphics)
                if (!graphic.IsDrawnLast)
                    Show(graphic);
            foreach (var graphic in sheet.Graphics)
                if (graphic.IsDrawnLast)
                    Show(graphic);
        }
        Version++;
    }

    static void Show(Graphic graphic)
    {
        graphic.Depth = shown.Count;
        shown.Add(graphic);
    }

    /// <summary>What the tree above an element says about it.</summary>
    readonly record struct Surroundings(Canvas Root, Sheet Sheet, CanvasGroup? Group, Mask? Mask);
}
