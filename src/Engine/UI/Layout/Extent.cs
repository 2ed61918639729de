namespace Tervik.Engine.UI.Layout;

/// <summary>How much room something needs along an axis, how much it would like, and its share of what is left over.</summary>
public readonly record struct Extent(float Min, float Preferred, float Flexible)
{
    public float this[int part] => part switch { 0 => Min, 1 => Preferred, _ => Flexible };
}
