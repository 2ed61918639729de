namespace Tervik.Engine.Pools;

/// <summary>A template that a pool copies, and how many copies it makes ahead.</summary>
public sealed class PooledTemplate
{
    [Designer] public SceneObject Template { get; set; } = null!;
    [Designer] public int Preload { get; set; }
}
