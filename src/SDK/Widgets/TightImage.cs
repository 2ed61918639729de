namespace Tervik.SDK.Widgets;

/// <summary>Lets a picture be drawn without its empty margins.</summary>
public sealed class TightImage : Component
{
    [Designer] Image? spriteHolder;

    protected override void OnEnable()
    {
        if (spriteHolder != null)
            spriteHolder.IsTight = true;
    }
}
