/*
 * Shows progress as the fill of a GUI image, the width of a world icon, or both, and switches the
 * bubble on with each update.
 */
namespace Tervik.SDK.WorldBubbles;

/// <summary>A picture that fills up as something goes on.</summary>
public class BubbleFill : BubbleIcon
{
    public void Set(Sprite? _icon, float _progress)
    {
        Set(_icon, SpriteMode.Normal);
        Set(_progress);
    }

    public void Set(float _progress)
    {
        if (iconGui != null)
            iconGui.Fill = _progress;
        // Only the width follows progress; the height falls back from the set size to the
        // sprite's, then to 1.
        if (icon != null)
            icon.Size = new(_progress, (icon.Size ?? icon.Sprite?.Size ?? Vector2.One).Y);
        Show();
    }
}
