using Tervik.Engine.Models;

namespace Tervik.Engine.Drawing;

/// <summary>All copies of one mesh in a picture. They are drawn at once.</summary>
public sealed class Batch(MeshData mesh)
{
    Instance[] copies = new Instance[4];

    public MeshData Mesh => mesh;
    public int Count { get; private set; }
    public ReadOnlySpan<Instance> Copies => copies.AsSpan(0, Count);

    public void Add(in Instance copy)
    {
        if (Count == copies.Length)
            Array.Resize(ref copies, 2 * Count);
        copies[Count++] = copy;
    }

    public void Clear() => Count = 0;
}
