namespace Tervik.Engine.Drawing;

/// <summary>Has the flat things on its object and below it drawn as one, so that nothing else comes between them.</summary>
public sealed class SortingGroup : Component
{
    /// <summary>Grows when things may have come under another group.</summary>
    static int arrangement;

    SortingGroup? outer;
    int known = -1;

    [Designer] public int SortingLayer { get; set; }
    [Designer] public int SortingOrder { get; set; }

    /// <summary>The group in which this one is drawn.</summary>
    internal SortingGroup? Outer => Find(Transform.Parent, ref outer, ref known);

    internal int Level => Outer is { } group ? group.Level + 1 : 1;

    /// <summary>Its place in the picture that is gathered now.</summary>
    internal Flats.Place Place { get; set; }

    /// <summary>The nearest group from a transform upwards, looked for only after a change.</summary>
    internal static SortingGroup? Find(Transform? from, ref SortingGroup? found, ref int known)
    {
        if (known == arrangement)
            return found;
        known = arrangement;
        for (found = null; from != null && found == null; from = from.Parent)
            found = from.Get<SortingGroup>() is { IsActive: true } group ? group : null;
        return found;
    }

    protected internal override void OnEnable() => arrangement++;
    protected internal override void OnDisable() => arrangement++;
    protected internal override void OnParentChanged() => arrangement++;
}
