namespace Tervik.SDK.Geometry;

/// <summary>A way through the scene, marked by objects in their order. Without any named it runs through its own children.</summary>
public sealed class BezierPath : Component
{
    Transform[] nodes = [];

    // Who walks along it may wake first.
    [Designer] public Transform[] Nodes { get => nodes.Length > 0 ? nodes : nodes = [.. Transform.Children]; set => nodes = value; }

    public Vector3 this[int index] => Nodes[index].Position;

    public int Count => Nodes.Length;

    /// <summary>The way back.</summary>
    public Transform[] ReverseNodes => [.. Nodes.Reverse()];
}
