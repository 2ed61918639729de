/*
 * Keeps the first living vignette as Main, through which the static Show and Hide work; without
 * one they do nothing. OnWake draws a picture only if the image has none.
 */
namespace Tervik.SDK.GUI;

/// <summary>Darkens the edges of the screen while the player is shown something.</summary>
public sealed class GUIVignette : ShowHidePanel
{
    const int PictureSize = 64;

    static GUIVignette() => Statics.OnReset(() => Main = null);

    public static GUIVignette? Main { get; private set; }

    public static void Show(float speed) => Main.OrNull()?.DoShow(speed);

    public static void Hide(float speed) => Main.OrNull()?.DoHide(speed);

    protected override void OnWake()
    {
        base.OnWake();
        Image!.Sprite ??= DrawFrame();
        Main = Main.OrNull() ?? this;
    }

    /// <summary>Clear in the middle, and full in the corners.</summary>
    static Sprite DrawFrame()
    {
        var texture = new Texture(PictureSize, PictureSize) { Id = "vignette" };
        for (var i = 0; i < PictureSize * PictureSize; i++)
        {
            var (y, x) = Math.DivRem(i, PictureSize);
            // Squared distance from the centre, halved: 0 in the middle, 1 in a corner. Squaring
            // it again keeps the middle clear: halfway along an edge it is about 0.5, which gives
            // an alpha of 63.
            var away = (2 * new Vector2(x, y) / (PictureSize - 1) - Vector2.One).LengthSquared() / 2;
            texture.Pixels.AsSpan(4 * i, 3).Fill(255);
            texture.Pixels[4 * i + 3] = (byte)(255 * away * away);
        }
        texture.MarkChanged();
        return Sprite.Whole(texture);
    }
}
