namespace Tervik.SDK.Behaviours;

/// <summary>Keeps the groups of its children in their order from the farthest to the nearest, and all of them together.</summary>
public sealed class SortingGroupSorter : Component
{
    const float Interval = 0.5f;

    readonly List<SortingGroup> childGroups = [];

    protected override void OnEnable()
    {
        Refresh();
        Run(Sort());
    }

    protected override void OnChildrenChanged() => Refresh();

    /// <summary>Is a group itself for as long as it holds any.</summary>
    void Refresh()
    {
        childGroups.Clear();
        foreach (var child in Transform.Children)
            if (child.GetInChildren<SortingGroup>() is { } group)
                childGroups.Add(group);
        GetOrAdd<SortingGroup>().IsEnabled = childGroups.Count > 0;
    }

    IEnumerator Sort()
    {
        var pause = Wait.Seconds(Interval);
        while (true)
        {
            // Those who come with the sorter take their places first.
            yield return null;
            foreach (var group in childGroups)
                group.SortingOrder = SpriteSorter.OrderOf(group.Transform, Transform);
            yield return pause;
        }
    }
}
