namespace Tervik.SDK.Behaviours;

/// <summary>Gives several pictures the same sprite.</summary>
public sealed class SpriteSetter : Component
{
    [Designer] IPictured[] sprites = [];

    public void Set(Sprite? sprite)
    {
        foreach (var picture in sprites)
            picture.Sprite = sprite;
    }
}
