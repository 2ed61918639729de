using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>A mesh on the graphics card, with the places of its copies.</summary>
sealed unsafe class MeshBuffer : IDisposable
{
    const int Float = 0x1406, SignedByte = 0x1400, UnsignedByte = 0x1401;

    /// <summary>What the shader takes as 1.</summary>
    const float MostSway = 4;

    readonly uint array, vertices, indices;
    readonly int indexCount;
    Instance[] uploaded = [];
    int uploadedCount;
    uint copies;

    public MeshBuffer(MeshData mesh)
    {
        if (mesh.Positions.Length > ushort.MaxValue + 1)
            throw new ArgumentException($"A mesh has {mesh.Positions.Length} corners; the graphics card takes {ushort.MaxValue + 1} at most.");
        indexCount = mesh.Triangles.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* data = ToVertices(mesh))
            vertices = Rlgl.LoadVertexBuffer(data, mesh.Positions.Length * sizeof(Vertex), false);
        Describe(0, 3, Float, sizeof(Vertex), 0);
        Describe(1, 4, SignedByte, sizeof(Vertex), 12);
        Describe(2, 4, UnsignedByte, sizeof(Vertex), 16);
        fixed (ushort* data = ToIndices(mesh))
            indices = Rlgl.LoadVertexBufferElement(data, indexCount * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Tells the card where the copies stand. What hasn't changed isn't sent again.</summary>
    public void Place(ReadOnlySpan<Instance> instances)
    {
        if (MemoryMarshal.AsBytes(instances).SequenceEqual(MemoryMarshal.AsBytes(uploaded.AsSpan(0, uploadedCount))))
            return;
        if (instances.Length > uploaded.Length)
            Grow(instances.Length);
        instances.CopyTo(uploaded);
        uploadedCount = instances.Length;
        fixed (Instance* data = uploaded)
            Rlgl.UpdateVertexBuffer(copies, data, uploadedCount * sizeof(Instance), 0);
    }

    public void Draw()
    {
        if (uploadedCount == 0)
            return;
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElementsInstanced(0, indexCount, null, uploadedCount);
        CardQueue.Add(indexCount / 3 * uploadedCount);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.UnloadVertexBuffer(indices);
        if (copies != 0)
            Rlgl.UnloadVertexBuffer(copies);
    }

    void Grow(int count)
    {
        uploaded = new Instance[(int)BitOperations.RoundUpToPowerOf2((uint)count)];
        if (copies != 0)
            Rlgl.UnloadVertexBuffer(copies);
        Rlgl.EnableVertexArray(array);
        copies = Rlgl.LoadVertexBuffer(null, uploaded.Length * sizeof(Instance), true);
        for (var row = 0; row < 3; row++)
            Describe(3 + row, 4, Float, sizeof(Instance), row * 16, perCopy: true);
        Describe(6, 4, UnsignedByte, sizeof(Instance), 48, perCopy: true);
        Describe(7, 4, UnsignedByte, sizeof(Instance), 52, perCopy: true);
        Rlgl.DisableVertexArray();
    }

    static void Describe(int place, int parts, int type, int stride, int offset, bool perCopy = false)
    {
        Rlgl.SetVertexAttribute((uint)place, parts, type, type != Float, stride, offset);
        Rlgl.EnableVertexAttribute((uint)place);
        if (perCopy)
            Rlgl.SetVertexAttributeDivisor((uint)place, 1);
    }

    static Vertex[] ToVertices(MeshData mesh)
    {
        var vertices = new Vertex[mesh.Positions.Length];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new(mesh.Positions[i], new(mesh.Normals[i], (mesh.Sway?[i] ?? 0) / MostSway), mesh.Colors[i]);
        return vertices;
    }

    /// <summary>The card sees the world from the other hand, so every triangle turns round.</summary>
    static ushort[] ToIndices(MeshData mesh)
    {
        var indices = new ushort[mesh.Triangles.Length];
        for (var i = 0; i < indices.Length; i += 3)
            (indices[i], indices[i + 1], indices[i + 2]) =
                ((ushort)mesh.Triangles[i], (ushort)mesh.Triangles[i + 2], (ushort)mesh.Triangles[i + 1]);
        return indices;
    }

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Vertex(Vector3 position, Vector4 normal, Geometry.Color color)
    {
        readonly Vector3 position = position;
        readonly sbyte x = Signed(normal.X), y = Signed(normal.Y), z = Signed(normal.Z), sway = Signed(normal.W);
        readonly uint color = color.ToBytes();

        static sbyte Signed(float part) => (sbyte)MathF.Round(Math.Clamp(part, -1, 1) * 127);
    }
}
