namespace Tervik.Engine.Drawing;

/// <summary>Something that is seen in the world.</summary>
public abstract class Renderer : Component, ITinted
{
    List<Renderer>? home;
    List<Component>? sleepers;
    int place;
    long seenAt = -1;
    bool isExhibit, hasMoved;

    /// <summary>Multiplied with its own colours. With an alpha below 1 it lets the world behind shine through.</summary>
    [Designer] public Color Color { get; set; } = Color.White;

    /// <summary>Light added on top, to make it stand out.</summary>
    [Designer] public Color Glow { get; set; } = Color.Black;

    /// <summary>Whether a camera looked its way in the last picture, or anything but a camera shows it.</summary>
    internal bool IsInSight => isExhibit || seenAt >= Picture.LastFrame;

    /// <summary>How far from its place anything of it may be seen.</summary>
    internal virtual float Reach => float.PositiveInfinity;

    /// <summary>Adds itself to a picture if it is in sight.</summary>
    protected internal abstract void AddTo(Picture picture);

    internal bool IsOn(int layerMask) => (layerMask & 1 << SceneObject.Layer) != 0;

    /// <summary>Lets a component be idle until this comes into sight.</summary>
    internal void WakeWhenSeen(Component component)
    {
        if (!(sleepers ??= []).Contains(component))
            sleepers.Add(component);
    }

    internal void Show(Picture picture)
    {
        seenAt = Time.Frame;
        if (sleepers is { Count: > 0 })
            Wake();
        AddTo(picture);
    }

    /// <summary>Goes to the part of the world in which it stands.</summary>
    internal void FindHome()
    {
        hasMoved = false;
        if (home != null && !isExhibit)
            MoveTo(Region.Of(this).Members);
    }

    protected internal override void OnEnable()
    {
        var exhibits = SceneObject.GetInParents<IShowcase>(withInactive: true)?.Exhibits;
        isExhibit = exhibits != null;
        MoveTo(exhibits ?? Region.Of(this).Members);
        Transform.Moved += OnMoved;
    }

    protected internal override void OnDisable()
    {
        Transform.Moved -= OnMoved;
        MoveTo(null);
    }

    protected internal override void OnParentChanged()
    {
        if (!IsActive)
            return;
        OnDisable();
        OnEnable();
    }

    /// <summary>To be called when it looks different or stands elsewhere.</summary>
    private protected void OnMoved()
    {
        if (!hasMoved)
            Region.NoteMove(this);
        hasMoved = true;
    }

    void Wake()
    {
        foreach (var sleeper in sleepers!)
            sleeper.IsIdle = false;
        sleepers.Clear();
    }

    void MoveTo(List<Renderer>? target)
    {
        if (home == target)
            return;
        if (home != null)
        {
            var last = home[^1];
            home[place] = last;
            last.place = place;
            home.RemoveAt(home.Count - 1);
        }
        home = target;
        if (target == null)
            return;
        place = target.Count;
        target.Add(this);
    }
}
