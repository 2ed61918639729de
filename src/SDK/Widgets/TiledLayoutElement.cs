namespace Tervik.SDK.Widgets;

/// <summary>A part of a row that is as wide as the tiles that find room beside the row's other parts.</summary>
public sealed class TiledLayoutElement : LayoutElement
{
    float lastKnownSize;

    /// <summary>What the row has to fill.</summary>
    [Designer] RectTransform? parent;

    [Designer] float tileSize = 30;

    /// <summary>The width of all other parts together.</summary>
    [Designer] float totalSiblingSize = 30;

    public override float MinWidth
    {
        get => FlexibleWidth > 0 ? MathF.Ceiling((ParentWidth - totalSiblingSize) / tileSize) * tileSize : base.MinWidth;
        set => base.MinWidth = value;
    }

    /// <summary>A parent that has no width now keeps its last one.</summary>
    float ParentWidth => parent?.Size.X is > 0 and var width ? lastKnownSize = width : lastKnownSize;
}
