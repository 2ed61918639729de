/*
 * Collects vertices and triangle indices in two arrays that double when full, while the counts say
 * how much of them is in use. A quad becomes four calls of Add and two of AddTriangle. Clear
 * resets only the counts, so the arrays keep their size for the next filling.
 */
namespace Tervik.Engine.UI;

/// <summary>The triangles of one interface element. Mesh effects read and change them.</summary>
public sealed class UIMesh
{
    UIVertex[] vertices = new UIVertex[4];
    ushort[] indices = new ushort[6];

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    /// <summary>
    /// Cut to VertexCount, so an index past the used vertices throws. A reference kept across an
    /// Add may point into the old array.
    /// </summary>
    public ref UIVertex this[int index] => ref vertices.AsSpan(0, VertexCount)[index];

    internal ReadOnlySpan<UIVertex> Vertices => vertices.AsSpan(0, VertexCount);

    /// <summary>Three for each triangle.</summary>
    public ReadOnlySpan<ushort> Indices => indices.AsSpan(0, IndexCount);

    public void Clear() => (VertexCount, IndexCount) = (0, 0);

    /// <summary>Adds a vertex and returns its number.</summary>
    public int Add(UIVertex vertex)
    {
        // The last vertex gets number 65534, so numbers returned here fit the ushort indices.
        if (VertexCount == ushort.MaxValue)
            throw new InvalidOperationException($"An interface element has more than {ushort.MaxValue} vertices.");
        if (VertexCount == vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        vertices[VertexCount] = vertex;
        return VertexCount++;
    }

    public void AddTriangle(int a, int b, int c)
    {
        // One doubling is enough, as the length starts at 6 and three are added.
        if (IndexCount + 3 > indices.Length)
            Array.Resize(ref indices, indices.Length * 2);
        indices[IndexCount++] = (ushort)a;
        indices[IndexCount++] = (ushort)b;
        indices[IndexCount++] = (ushort)c;
    }

    /// <summary>Adds a quad of four new vertices, given around its edge.</summary>
    public void AddQuad(ReadOnlySpan<UIVertex> corners)
    {
        var first = Add(corners[0]);
        Add(corners[1]);
        Add(corners[2]);
        Add(corners[3]);
        AddQuad(first, first + 1, first + 2, first + 3);
    }

    public void AddQuad(Rect place, Rect uv, Color color) =>
        AddQuad(
        [
            new(place.Min, color, uv.Min),
            new(new Vector2(place.Max.X, place.Y), color, new(uv.Max.X, uv.Y)),
            new(place.Max, color, uv.Max),
            new(new Vector2(place.X, place.Max.Y), color, new(uv.X, uv.Max.Y)),
        ]);

    public void AddQuad(int a, int b, int c, int d)
    {
        // Corners 0 to 3 give 0, 1, 2 and 2, 3, 0: both triangles share the diagonal and turn the
        // same way.
        AddTriangle(a, b, c);
        AddTriangle(c, d, a);
    }
}
