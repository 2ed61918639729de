namespace Tervik.Town.Scenery;

/// <summary>Grows as the player looks from farther away, so that the letters on it can still be read.</summary>
public sealed class Legible : Component
{
    /// <summary>How high its letters are, in its own units.</summary>
    [Designer] float letters = 24;

    /// <summary>How many pixels high they have to be at least.</summary>
    [Designer] float pixels = 11;

    Vector3 scale;

    protected override void OnWake() => scale = Transform.LocalScale;

    protected override void OnEnable()
    {
        GameCamera.OnZoom += Fit;
        Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDisable()
    {
        GameCamera.OnZoom -= Fit;
        Screen.Resized -= Fit;
    }

    void Fit(float zoom) => Fit();

    void Fit()
    {
        var shown = letters * scale.Y * Screen.Size.Y / (2 * GameCamera.Camera.HalfHeight);
        Transform.LocalScale = scale * MathF.Max(1, pixels * Screen.Density / shown);
    }
}
