namespace Tervik.SDK.Widgets;

/// <summary>Stretches a picture that stands in the world.</summary>
public sealed class SpriteSlider : Slider
{
    [Designer] public SpriteRenderer targetSprite { get; set; } = null!;

    /// <summary>Its size at 0.</summary>
    [Designer] public Vector2 minSize { get; set; }

    /// <summary>Its size at 1.</summary>
    [Designer] public Vector2 maxSize { get; set; }

    protected override void Show(float value) => targetSprite.Size = Vector2.Lerp(minSize, maxSize, value);
}
