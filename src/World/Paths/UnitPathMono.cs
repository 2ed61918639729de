namespace Tervik.World.Paths;

/// <summary>Holds a net of waypoints in the scene.</summary>
public sealed class UnitPathMono : Component
{
    [Designer] public UnitPath Path { get; set; } = new();

    protected override void OnWake() => Path.Init();
}
