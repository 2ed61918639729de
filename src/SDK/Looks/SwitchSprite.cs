/*
 * Assigns the configured sprite to a live image when its look is applied, even if that sprite is
 * null.
 */
namespace Tervik.SDK;

/// <summary>Exchanges a picture.</summary>
public sealed class SwitchSprite : ModeSwitcher.SwitchData
{
    [Designer] public IPictured? Image { get; set; }
    [Designer] public Sprite? Sprite { get; set; }

    public override void Apply(bool isDefault)
    {
        if (Image.IsAlive())
            Image.Sprite = Sprite;
    }
}
