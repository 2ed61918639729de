namespace Tervik.Engine.Drawing;

/// <summary>Something that is seen in the world.</summary>
public abstract class Renderer : Component, ITinted
{
    static readonly List<Renderer> active = [];

    List<Renderer> home = active;
    int place = -1;

    static Renderer() => Statics.OnReset(active.Clear);

    /// <summary>Everything that may be seen in the world now, in no lasting order.</summary>
    internal static List<Renderer> Active => active;

    /// <summary>Multiplied with its own colours. With an alpha below 1 it lets the world behind shine through.</summary>
    [Designer] public Color Color { get; set; } = Color.White;

    /// <summary>Light added on top, to make it stand out.</summary>
    [Designer] public Color Glow { get; set; } = Color.Black;

    /// <summary>Adds itself to a picture if it is in sight.</summary>
    protected internal abstract void AddTo(Picture picture);

    protected internal override void OnEnable()
    {
        home = SceneObject.GetInParents<IShowcase>(withInactive: true)?.Exhibits ?? active;
        place = home.Count;
        home.Add(this);
    }

    protected internal override void OnDisable()
    {
        var last = home[^1];
        home[place] = last;
        last.place = place;
        home.RemoveAt(home.Count - 1);
    }

    protected internal override void OnParentChanged()
    {
        if (!IsActive)
            return;
        OnDisable();
        OnEnable();
    }
}
