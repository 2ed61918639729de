namespace Tervik.SDK.Looks;

/// <summary>The shared materials by what they are for.</summary>
public enum MaterialType
{
    Noone, Grayscale, GrayscalePost, Additive, Sprite, SpriteDefault, UINormal, UIAdditive, UIPostDraw, UIPostDrawAdditive,
    Ice, UINormalMasked, UIPostMasked, Premultiplied, UISilhuette,
}
