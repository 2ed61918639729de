namespace Tervik.SDK.Widgets;

/// <summary>Puts its children exactly where a designer placed marks. Those left over share the last one.</summary>
public sealed class FixedLayoutGroup : LayoutGroup
{
    [Designer] public List<RectTransform> Positions { get; private set; } = [];

    protected override Extent Measure(int axis) => default;

    protected override void Place(int axis)
    {
        if (axis == 0 || Positions.Count == 0)
            return;
        for (var i = 0; i < Children.Count; i++)
            if (Positions.GetClamped(i).OrNull() is { } mark)
                (Children[i].Rotation, Children[i].Position) = (mark.Rotation, mark.Position);
    }
}
