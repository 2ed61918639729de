using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>The triangles of a pattern on the graphics card, layer after layer.</summary>
sealed unsafe class PatternBuffer : IDisposable
{
    const int Float = 0x1406, UnsignedByte = 0x1401;

    readonly uint array = Rlgl.LoadVertexArray();
    readonly List<int> ends = [];
    uint vertices;
    int room, version;

    /// <summary>Sends the mesh only if it changed.</summary>
    public void Update(FlatMesh mesh)
    {
        if (version == mesh.Version)
            return;
        version = mesh.Version;
        ends.Clear();
        var corners = new FlatVertex[mesh.Layers.Sum(layer => layer.Length)];
        var count = 0;
        foreach (var layer in mesh.Layers)
        {
            foreach (var corner in layer)
                corners[count++] = new(
                    mesh.Positions[corner],
                    mesh.UVs.Length > 0 ? mesh.UVs[corner] : default,
                    mesh.Colors.Length > 0 ? mesh.Colors[corner].ToBytes() : uint.MaxValue);
            ends.Add(count);
        }
        Rlgl.EnableVertexArray(array);
        if (count > room)
            Grow(count);
        fixed (FlatVertex* data = corners)
            Rlgl.UpdateVertexBuffer(vertices, data, count * sizeof(FlatVertex), 0);
    }

    public void Draw(int layer)
    {
        var first = layer == 0 ? 0 : ends[layer - 1];
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(first, ends[layer] - first);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
    }

    void Grow(int count)
    {
        room = (int)BitOperations.RoundUpToPowerOf2((uint)count);
        Rlgl.UnloadVertexBuffer(vertices);
        vertices = Rlgl.LoadVertexBuffer(null, room * sizeof(FlatVertex), true);
        Rlgl.SetVertexAttribute(0, 3, Float, false, sizeof(FlatVertex), 0);
        Rlgl.SetVertexAttribute(1, 2, Float, false, sizeof(FlatVertex), 12);
        Rlgl.SetVertexAttribute(2, 4, UnsignedByte, true, sizeof(FlatVertex), 20);
        for (var place = 0u; place < 3; place++)
            Rlgl.EnableVertexAttribute(place);
    }
}
