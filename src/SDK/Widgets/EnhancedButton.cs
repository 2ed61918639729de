/*
 * Answers presses with scale and colour tweens, a swapped material and a sound. OnWake picks the
 * settings and prepares the tweens, recording how their objects look at rest; OnEnable puts them
 * there at once. Pointer events lead to OnPress, which plays the tweens either way, and a colour
 * tween that has run back restores colour and material. Each list of tweens shares its indexes
 * with its lists of rest values.
 */
namespace Tervik.SDK.Widgets;

/// <summary>Lets a control feel the finger: it shrinks, lights up and sounds while it is pressed.</summary>
public sealed class EnhancedButton : Component, IPressHandler
{
    static readonly EnhancedButtonSettings.Settings defaults = new();

    /// <summary>The place of its settings among those of the scene.</summary>
    [Designer] int buttonType;

    [Designer] List<TweenScale?> scaleTweener = [];
    [Designer] List<TweenColor?> colorTweener = [];

    // How the tweens' objects look at rest. Where nothing is given, it is how they look at first.
    [Designer] List<Vector3> startScale = [];
    [Designer] List<Color> startColor = [];
    [Designer] List<Material?> startMaterial = [];

    /// <summary>Whether the colour tweens keep their own colours.</summary>
    [Designer] bool isCustom;

    /// <summary>
    /// The defaults serve until OnWake, and after it when the scene has no entry for buttonType.
    /// </summary>
    EnhancedButtonSettings.Settings settings = defaults;

    /// <summary>Raised by every press and release, which are true and false.</summary>
    public event Action<bool>? OnTap;

    public void OnPress(bool pressed)
    {
        foreach (var tween in scaleTweener)
            tween?.Play(pressed);
        foreach (var tween in colorTweener)
        {
            // Swapped on press only. Restore takes the material back once the tween has run back,
            // so the lit look lasts through the release.
            if (pressed && tween?.Get<Graphic>() is { } graphic)
                graphic.Material = Materials.Swap(graphic.Material, SpriteMode.Normal, settings.Mode);
            tween?.Play(pressed);
        }
        if (pressed && settings.PressSound != "")
            AudioController.Play(settings.PressSound, 1);
        OnTap?.Invoke(pressed);
    }

    /// <summary>Puts everything to rest at once.</summary>
    public void UpdateScale()
    {
        for (var i = 0; i < scaleTweener.Count; i++)
            if (IsThere(scaleTweener[i]))
            {
                // Stopped before the rest value is written, so that a running tween doesn't write
                // over it.
                scaleTweener[i]!.IsEnabled = false;
                scaleTweener[i]!.Value = RestOf(startScale, i, scaleTweener[i]!.Value);
            }
        for (var i = 0; i < colorTweener.Count; i++)
            if (IsThere(colorTweener[i]))
            {
                colorTweener[i]!.IsEnabled = false;
                Restore(i);
            }
    }

    /// <summary>The scale tweens, then the colour tweens.</summary>
    public List<Tween?> GetTweenerList() => [.. scaleTweener, .. colorTweener];

    public void OnPointerDown(PointerEvent pointer) => OnPress(true);

    public void OnPointerUp(PointerEvent pointer) => OnPress(false);

    protected override void OnWake()
    {
        settings = EnhancedButtonSettings.Instance?[buttonType] ?? defaults;
        for (var i = 0; i < scaleTweener.Count; i++)
            if (scaleTweener[i] is { } tween)
                Prepare(tween, i);
            else
                Log.Warning($"Scale Tweened [{i}] is null");
        for (var i = 0; i < colorTweener.Count; i++)
            if (colorTweener[i] is { } tween)
                Prepare(tween, i);
            else
                Log.Warning($"Color Tweened [{i}] is null");
    }

    protected override void OnEnable() => UpdateScale();

    /// <summary>
    /// Counts as a release, so OnTap hears false here even if nothing was pressed.
    /// </summary>
    protected override void OnDisable() => OnPress(false);

    void Prepare(TweenScale tween, int index)
    {
        // PressedSize is a share of the rest size: 2 at 0.9 shrinks to 1.8.
        var rest = RestOf(startScale, index, tween.Value);
        (tween.IsEnabled, tween.Duration, tween.Curve) = (false, settings.Duration, new(Ease.Smooth));
        (tween.From, tween.To) = (rest, rest * settings.PressedSize);
    }

    void Prepare(TweenColor tween, int index)
    {
        var rest = RestOf(startColor, index, tween.Value);
        // Called for its side effect: it records the material before a press can swap it.
        RestOf(startMaterial, index, tween.Get<Graphic>()?.Material);
        (tween.IsEnabled, tween.Duration) = (false, settings.Duration);
        if (!isCustom)
            (tween.From, tween.To) = (settings.PressedStartColor * rest, settings.PressedColor * rest);
        // A finished press must stay lit, so only the way back restores.
        tween.Finished += _ =>
        {
            if (!tween.IsForward)
                Restore(index);
        };
    }

    static T RestOf<T>(List<T> known, int index, T shown)
    {
        // Fills gaps up to the index: if tween 0 is null, preparing tween 1 on an empty list adds
        // its value twice.
        while (known.Count <= index)
            known.Add(shown);
        return known[index];
    }

    void Restore(int index)
    {
        // The slot must hold a tween: UpdateScale checks that first, and otherwise the tween's own
        // event calls this.
        var tween = colorTweener[index]!;
        tween.Value = RestOf(startColor, index, tween.Value);
        if (tween.Get<Graphic>() is { } graphic)
            graphic.Material = RestOf(startMaterial, index, graphic.Material);
    }

    bool IsThere(Tween? tween)
    {
        if (tween.IsAlive())
            return true;
        Log.Error($"[name:{SceneObject.Name}]:NULL into tweener");
        return false;
    }
}
