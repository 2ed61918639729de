namespace Tervik.SDK.WorldBubbles;

/// <summary>Shows a picture.</summary>
public class BubbleIcon : Bubble
{
    [Designer] protected Image? iconGui { get; set; }

    /// <summary>The picture stays upright while the bubble leans.</summary>
    public override float Rotation
    {
        get => -Transform.LocalAngles.Z;
        set
        {
            Transform.LocalAngles = new(0, 0, -value);
            if (iconGui?.Transform is { } picture && picture != Transform)
                picture.LocalAngles = new(0, 0, value);
        }
    }

    public void Set(Sprite? _icon, SpriteMode _mode)
    {
        if (iconGui != null)
            (iconGui.Sprite, iconGui.Material) = (_icon, Materials.Swap(iconGui.Material, _mode));
        Show();
    }

    public BubbleIcon Init(Sprite? _icon, SpriteMode _mode)
    {
        Set(_icon, _mode);
        return this;
    }

    public Sprite? GetSprite() => iconGui?.Sprite;
}
