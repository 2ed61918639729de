namespace Tervik.Town.Circus;

/// <summary>Where the performer walks: on most days, and during the show.</summary>
public sealed class EntityCircusNPCSettings : Component
{
    [Designer] public UnitPathMono NormalPath { get; private set; } = null!;
    [Designer] public UnitPathMono ShowPath { get; private set; } = null!;
}
