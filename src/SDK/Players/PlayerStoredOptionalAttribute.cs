namespace Tervik.SDK;

/// <summary>Marks a stored component that not every player has from the start.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PlayerStoredOptionalAttribute : Attribute;
