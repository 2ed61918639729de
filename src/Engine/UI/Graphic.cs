namespace Tervik.Engine.UI;

/// <summary>An interface element that shows something: it describes itself as triangles, which are kept until it changes.</summary>
public abstract class Graphic : Component, ITinted
{
    Placement place;
    Color color = Color.White;
    Material? material;

    [Designer]
    public Color Color
    {
        get => color;
        set => Set(ref color, value);
    }

    /// <summary>The look; without one, the default material.</summary>
    [Designer]
    public Material? Material
    {
        get => material;
        set
        {
            if (value?.IsDrawnLast != material?.IsDrawnLast)
                RectTransform.Arrangement++;
            material = value;
        }
    }

    /// <summary>Whether the pointer can hit it.</summary>
    [Designer] public bool CatchesPointer { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The canvas whose sheet it lies on; null until it is shown for the first time.</summary>
    public Canvas? Canvas { get; private set; }

    /// <summary>The texture that the mesh's coordinates refer to.</summary>
    protected internal virtual Texture Texture => GlyphAtlas.Texture;

    /// <summary>How many pixels a unit takes where the mesh will be drawn.</summary>
    protected float PixelsPerUnit => Item.PixelsPerUnit;

    internal bool IsDrawnLast => material is { IsDrawnLast: true };
    internal DrawItem Item { get; }
    internal CanvasGroup? Group { get; private set; }
    internal Mask? Mask { get; private set; }

    /// <summary>Its place among everything that is shown.</summary>
    internal int Depth { get; set; }

    protected Graphic() => Item = new(this);

    /// <summary>Has the mesh made anew before the next drawing.</summary>
    public void Redraw() => Item.IsStale = true;

    /// <summary>Fills the empty mesh.</summary>
    protected internal abstract void Draw(UIMesh mesh);

    /// <summary>Whether a mesh made for the present scale looks right at another one; asked when the element has come to rest there.</summary>
    protected internal virtual bool IsSharpAt(float pixelsPerUnit) => true;

    /// <summary>Whether the element looks best exactly on the window's pixels.</summary>
    protected internal virtual bool SnapsToPixels => false;

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }

    /// <summary>Like <see cref="Set"/>, for what changes the room that the element wants.</summary>
    protected void SetAndLayOut<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
        if (IsActive)
            LayoutPass.Mark(Rect);
    }

    internal void Stand(Canvas canvas, CanvasGroup? group, Mask? mask) => (Canvas, Group, Mask) = (canvas, group, mask);

    /// <summary>Where it lies in the window now.</summary>
    internal ref readonly Placement RefreshPlace()
    {
        place.Refresh(Transform, Canvas!);
        return ref place;
    }

    /// <summary>Whether any of its rectangle can be seen, unless something covers it.</summary>
    internal bool IsInSight
    {
        get
        {
            var cover = RefreshPlace().Cover(Rect.Rect);
            return color.A > 0 && Group is not { TotalAlpha: 0 }
                && cover.Overlaps(new(0, 0, Screen.Size.X, Screen.Size.Y)) && (Mask == null || cover.Overlaps(Mask.Opening));
        }
    }

    /// <summary>Whether a pixel lies on the element and in sight.</summary>
    internal bool IsAt(Vector2 pixel) =>
        (Mask == null || Mask.Opening.Contains(pixel))
        && Matrix3x2.Invert(RefreshPlace().OnScreen, out var back)
        && Rect.Rect.Contains(Vector2.Transform(pixel, back));

    protected internal override void OnEnable() => RectTransform.Arrangement++;
    protected internal override void OnDisable() => RectTransform.Arrangement++;
    protected internal override void OnResized() => Redraw();
}
