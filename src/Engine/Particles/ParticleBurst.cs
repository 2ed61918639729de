namespace Tervik.Engine.Particles;

/// <summary>Many particles at one moment of a system's run.</summary>
public sealed class ParticleBurst
{
    [Designer] public float At { get; set; }
    [Designer] public Between Count { get; set; } = 10;
}
