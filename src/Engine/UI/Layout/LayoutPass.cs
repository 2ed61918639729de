namespace Tervik.Engine.UI.Layout;

/// <summary>Lays out, once a frame, the rectangles that something changed for. First all widths, then all heights, since a text's height hangs on its width.</summary>
public static class LayoutPass
{
    /// <summary>Layouts that keep changing each other are left as they are after so many rounds.</summary>
    const int MostRounds = 10;

    static readonly HashSet<RectTransform> marked = [];
    static readonly List<RectTransform> round = [];

    static LayoutPass() => Statics.OnReset(marked.Clear);

    /// <summary>Grows with every axis of every layout; what groups worked out holds for one stamp.</summary>
    internal static int Stamp { get; private set; }

    /// <summary>What the rectangle wants has changed, so whatever places it, or things on it, has to do so again.</summary>
    public static void Mark(RectTransform rect)
    {
        var root = rect;
        while (root.Parent is RectTransform parent && GroupOf(parent) != null)
            root = parent;
        if (GroupOf(root) != null || FitterOf(root) != null)
            marked.Add(root);
    }

    static void LayOut(RectTransform rect)
    {
        for (var axis = 0; axis < 2; axis++)
        {
            Stamp++;
            Arrange(rect, axis);
        }
    }

    /// <summary>How much room a rectangle wants.</summary>
    public static Extent ExtentOf(RectTransform rect, int axis)
    {
        var all = default(Extent);
        LayoutElement? element = null;
        var components = rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is IExtent extent && components[i].IsActive)
            {
                var one = extent.GetExtent(axis);
                all = new(MathF.Max(all.Min, one.Min), MathF.Max(all.Preferred, one.Preferred), MathF.Max(all.Flexible, one.Flexible));
            }
            else if (components[i] is LayoutElement { IsActive: true } found)
                element = found;
        return element?.Override(all, axis) ?? all;
    }

    internal static void Run()
    {
        for (var i = 0; i < MostRounds && marked.Count > 0; i++)
        {
            round.AddRange(marked);
            marked.Clear();
            round.Sort(static (a, b) => LevelsAbove(a).CompareTo(LevelsAbove(b)));
            foreach (var rect in round)
                if (rect.SceneObject.IsActive)
                    Guard.Call(rect, LayOut);
            round.Clear();
        }
    }

    static void Arrange(RectTransform rect, int axis)
    {
        FitterOf(rect)?.Fit(axis);
        if (GroupOf(rect) is { } group)
        {
            group.Arrange(axis);
            for (var i = 0; i < group.Children.Count; i++)
                Arrange(group.Children[i], axis);
        }
        if (axis == 1)
            marked.Remove(rect);
    }

    static int LevelsAbove(Transform at) => at.Parent == null ? 0 : 1 + LevelsAbove(at.Parent);

    static LayoutGroup? GroupOf(RectTransform rect) => rect.SceneObject.Get<LayoutGroup>() is { IsActive: true } group ? group : null;
    static ContentFitter? FitterOf(RectTransform rect) => rect.SceneObject.Get<ContentFitter>() is { IsActive: true } fitter ? fitter : null;
}
