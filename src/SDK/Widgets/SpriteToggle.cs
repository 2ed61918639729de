namespace Tervik.SDK.Widgets;

/// <summary>A picture with two states. Without one for the passive state it turns half transparent.</summary>
public class SpriteToggle : GUIItem
{
    [Designer] Sprite? activeSprite;
    [Designer] Sprite? passiveSprite;
    [Designer] Image image = null!;

    public bool Active
    {
        get;
        set
        {
            field = value;
            if (passiveSprite != null)
                image.Sprite = value ? activeSprite : passiveSprite;
            else
                image.Color = Color.White.WithAlpha(value ? 1 : 0.5f);
        }
    } = true;
}
