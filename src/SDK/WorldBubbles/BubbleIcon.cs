namespace Tervik.SDK.WorldBubbles;

/// <summary>Shows a picture, either as a sprite in the world or as an image on a canvas.</summary>
public class BubbleIcon : Bubble
{
    [Designer] protected SpriteRenderer? icon { get; set; }
    [Designer] protected Image? iconGui { get; set; }

    /// <summary>The picture stays upright while the bubble leans.</summary>
    public override float Rotation
    {
        get => -Transform.LocalAngles.Z;
        set
        {
            Transform.LocalAngles = new(0, 0, -value);
            if ((icon ?? (Component?)iconGui)?.Transform is { } picture && picture != Transform)
                picture.LocalAngles = new(0, 0, value);
        }
    }

    public void Set(Sprite? _icon, SpriteMode _mode)
    {
        if (icon != null)
            (icon.Sprite, icon.Material) = (_icon, Materials.Swap(icon.Material, _mode) ?? Material.Default);
        if (iconGui != null)
            (iconGui.Sprite, iconGui.Material) = (_icon, Materials.Swap(iconGui.Material, _mode));
        Show();
    }

    public BubbleIcon Init(Sprite? _icon, SpriteMode _mode)
    {
        Set(_icon, _mode);
        return this;
    }

    public Sprite? GetSprite() => icon?.Sprite ?? iconGui?.Sprite;
}
