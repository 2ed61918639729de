namespace Tervik.SDK;

/// <summary>Changes the colour of something.</summary>
public sealed class SwitchColor : ModeSwitcher.SwitchData
{
    [Designer] public ITinted? Graphic { get; set; }
    [Designer] public Color Color { get; set; } = Color.White;

    /// <summary>Of the darker edge of a shape; without one it stays.</summary>
    [Designer] public Color? EdgeColor { get; set; }

    public override void Apply(bool isDefault)
    {
        if (Graphic.IsAlive())
            Graphic.Color = Color;
        if (EdgeColor is { } edge && Graphic is Shape shape)
            shape.EdgeColor = edge;
    }
}
