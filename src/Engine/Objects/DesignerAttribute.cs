namespace Tervik.Engine.Objects;

/// <summary>Marks a field or property that content fills in; loading, copying and checking follow this mark.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DesignerAttribute : Attribute
{
    /// <summary>The kind of asset of which a text is the name. Content that names a missing one is wrong.</summary>
    public Type? Names { get; set; }

    /// <summary>The smallest number that makes sense, also for each one of a vector.</summary>
    public double Min { get; set; } = double.NegativeInfinity;

    /// <summary>The largest one.</summary>
    public double Max { get; set; } = double.PositiveInfinity;
}
