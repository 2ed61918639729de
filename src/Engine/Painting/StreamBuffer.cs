using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Vertices and indices on the graphics card that are replaced as a whole.</summary>
sealed unsafe class StreamBuffer<TVertex> : IDisposable where TVertex : unmanaged
{
    const int Float = 0x1406, UnsignedByte = 0x1401;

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

    /// <summary>Makes the buffers current.</summary>
    public void Use()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(vertices);
    }

    /// <summary>Lets number 0 mean this vertex of the current buffers. A vertex is a place, its spot in the texture and a colour.</summary>
    public static void BeginAt(int vertex, int dimensions)
    {
        var (stride, uv) = (sizeof(TVertex), dimensions * sizeof(float));
        var first = vertex * stride;
        Rlgl.SetVertexAttribute(0, dimensions, Float, false, stride, first);
        Rlgl.SetVertexAttribute(1, 2, Float, false, stride, first + uv);
        Rlgl.SetVertexAttribute(2, 4, UnsignedByte, true, stride, first + uv + 2 * sizeof(float));
        for (var place = 0u; place < 3; place++)
            Rlgl.EnableVertexAttribute(place);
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
