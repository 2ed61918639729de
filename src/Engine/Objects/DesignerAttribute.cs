namespace Tervik.Engine.Objects;

/// <summary>Marks a field or property that content fills in; loading, copying and checking follow this mark.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DesignerAttribute : Attribute;
