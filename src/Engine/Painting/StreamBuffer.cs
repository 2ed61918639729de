using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Vertices and indices on the graphics card that are replaced as a whole.</summary>
sealed unsafe class StreamBuffer<TVertex> : IDisposable where TVertex : unmanaged
{
    readonly uint array = Rlgl.LoadVertexArray();
    uint vertices, indices;
    int vertexRoom, indexRoom;

    public void Fill(ReadOnlySpan<TVertex> newVertices, ReadOnlySpan<ushort> newIndices)
    {
        Rlgl.EnableVertexArray(array);
        if (newVertices.Length > vertexRoom)
            vertices = Renew(vertices, vertexRoom = RoundUp(newVertices.Length), sizeof(TVertex), Rlgl.LoadVertexBuffer);
        if (newIndices.Length > indexRoom)
            indices = Renew(indices, indexRoom = RoundUp(newIndices.Length), sizeof(ushort), Rlgl.LoadVertexBufferElement);
        fixed (TVertex* data = newVertices)
            Rlgl.UpdateVertexBuffer(vertices, data, newVertices.Length * sizeof(TVertex), 0);
        fixed (ushort* data = newIndices)
            Rlgl.UpdateVertexBufferElements(indices, data, newIndices.Length * sizeof(ushort), 0);
    }

    /// <summary>Makes the buffers current; attributes described next belong to them.</summary>
    public void Use()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(vertices);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.UnloadVertexBuffer(indices);
    }

    delegate uint Load(void* data, int size, CBool dynamic);

    static uint Renew(uint old, int count, int size, Load load)
    {
        if (old != 0)
            Rlgl.UnloadVertexBuffer(old);
        return load(null, count * size, true);
    }

    static int RoundUp(int count) => (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(count, 256));
}
