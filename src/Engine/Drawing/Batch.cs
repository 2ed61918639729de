namespace Tervik.Engine.Drawing;

/// <summary>All copies of one mesh in a picture. They are drawn at once.</summary>
public sealed class Batch(MeshData mesh)
{
    Instance[] copies = new Instance[4];

    public MeshData Mesh => mesh;
    public int Count { get; private set; }
    public int Idle { get; private set; }

    /// <summary>Nothing of it rises above the ground, so it catches shadows and throws none.</summary>
    public bool IsGround => mesh.IsFlat && Count > 0 && copies[0].Y.W <= 0;

    public ReadOnlySpan<Instance> Copies => copies.AsSpan(0, Count);

    public void Add(in Instance copy)
    {
        if (Count == copies.Length)
            Array.Resize(ref copies, 2 * Count);
        copies[Count++] = copy;
    }

    /// <summary>Ready for the next picture. Counts how many pictures in a row had no copy.</summary>
    public void Clear() => (Idle, Count) = (Count == 0 ? Idle + 1 : 0, 0);
}
