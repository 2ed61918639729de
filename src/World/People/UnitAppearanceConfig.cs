namespace Tervik.World.People;

/// <summary>What windows have to know to show a character in the right size.</summary>
public sealed class UnitAppearanceConfig : Component
{
    [Designer(Min = 0.01)] public float Height { get; set; } = 1;

    /// <summary>Drawn looking the other way.</summary>
    [Designer] public bool IsInvertedHorizontal { get; set; }
}
