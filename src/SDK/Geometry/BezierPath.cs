namespace Tervik.SDK.Geometry;

/// <summary>A way through the scene, marked by objects in their order. Without any named it runs through its own children.</summary>
public sealed class BezierPath : Component
{
    [Designer] public Transform[] Nodes { get; set; } = [];

    public Vector3 this[int index] => Nodes[index].Position;

    public int Count => Nodes.Length;

    /// <summary>The way back.</summary>
    public Transform[] ReverseNodes => [.. Nodes.Reverse()];

    protected override void OnWake()
    {
        if (Nodes.Length == 0)
            Nodes = [.. Transform.Children];
    }
}
