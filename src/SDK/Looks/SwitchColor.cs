namespace Tervik.SDK;

/// <summary>Changes the colour of something.</summary>
public sealed class SwitchColor : ModeSwitcher.SwitchData
{
    [Designer] public ITinted? Graphic { get; set; }
    [Designer] public Color Color { get; set; } = Color.White;

    public override void Apply(bool isDefault)
    {
        if (Graphic.IsAlive())
            Graphic.Color = Color;
    }
}
