using System.Runtime.InteropServices;

namespace Tervik.Engine.Drawing;

/// <summary>The flat things of a picture: gathered in any order, drawn sorted, neighbours with the same texture and material at once.</summary>
public sealed class Flats
{
    /// <summary>That one batch can reach.</summary>
    const int MostVertices = ushort.MaxValue + 1;

    static ReadOnlySpan<byte> Quad => [0, 1, 2, 0, 2, 3];

    readonly List<FlatVertex> vertices = [];
    readonly List<ushort> indices = [];
    readonly List<Layer> layers = [];
    readonly List<DrawBatch> batches = [];
    readonly HashSet<SortingGroup> groups = [];
    Vector3 forward;

    public ReadOnlySpan<FlatVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(indices);
    public IReadOnlyList<DrawBatch> Batches => batches;

    /// <summary>Begins a group that is sorted as one. What is added next belongs to it.</summary>
    public void Begin(FlatRenderer renderer, Texture texture, Vector3 place)
    {
        var own = PlaceAt(renderer.SortingLayer, renderer.SortingOrder, place);
        layers.Add(new(own, renderer.Group, texture, renderer.Material, vertices.Count));
        for (var group = renderer.Group; group != null && groups.Add(group); group = group.Outer)
            group.Place = PlaceAt(group.SortingLayer, group.SortingOrder, group.Transform.Position);
    }

    /// <param name="right">From the middle to the right edge.</param>
    /// <param name="up">From the middle to the upper edge.</param>
    public void AddQuad(Vector3 middle, Vector3 right, Vector3 up, Rect uv, Color color)
    {
        var bytes = color.ToBytes();
        vertices.Add(new(middle - right - up, uv.Min, bytes));
        vertices.Add(new(middle - right + up, new(uv.X, uv.Max.Y), bytes));
        vertices.Add(new(middle + right + up, uv.Max, bytes));
        vertices.Add(new(middle + right - up, new(uv.Max.X, uv.Y), bytes));
    }

    internal void Clear(Vector3 forward)
    {
        this.forward = forward;
        vertices.Clear();
        indices.Clear();
        layers.Clear();
        batches.Clear();
        groups.Clear();
    }

    internal void Sort()
    {
        for (var i = 0; i < layers.Count; i++)
            layers[i] = layers[i] with { VertexCount = (i + 1 < layers.Count ? layers[i + 1].FirstVertex : vertices.Count) - layers[i].FirstVertex };
        layers.Sort(static (a, b) => a.CompareTo(b));
        foreach (var layer in layers)
            Append(layer);
    }

    void Append(Layer layer)
    {
        var last = batches.Count > 0 ? batches[^1] : default;
        var end = layer.FirstVertex + layer.VertexCount;
        var joins = last.Texture == layer.Texture && last.Material == layer.Material
            && layer.FirstVertex >= last.FirstVertex && end - last.FirstVertex <= MostVertices;
        if (!joins)
            batches.Add(last = new(layer.Texture, layer.Material, null, end <= MostVertices ? 0 : layer.FirstVertex, 0, indices.Count, 0));
        for (var corner = layer.FirstVertex - last.FirstVertex; corner < end - last.FirstVertex; corner += 4)
            foreach (var next in Quad)
                indices.Add((ushort)(corner + next));
        batches[^1] = last with
        {
            VertexCount = Math.Max(last.VertexCount, end - last.FirstVertex),
            IndexCount = indices.Count - last.FirstIndex,
        };
    }

    Place PlaceAt(int layer, int order, Vector3 position) => new(layer, order, Vector3.Dot(position, forward), vertices.Count);

    /// <summary>Where something comes in the order of drawing.</summary>
    internal readonly record struct Place(int Layer, int Order, float Depth, int First)
    {
        /// <summary>What was gathered first wins a tie, so that nothing flickers.</summary>
        public int CompareTo(Place other) =>
            Layer != other.Layer ? Layer.CompareTo(other.Layer)
            : Order != other.Order ? Order.CompareTo(other.Order)
            : Depth != other.Depth ? other.Depth.CompareTo(Depth)
            : First.CompareTo(other.First);
    }

    readonly record struct Layer(Place Place, SortingGroup? Group, Texture Texture, Material Material, int FirstVertex)
    {
        public int VertexCount { get; init; }

        /// <summary>Compares the places that the two, or the groups around them, have in the group that holds both.</summary>
        public int CompareTo(Layer other)
        {
            var (place, group, otherPlace, otherGroup) = (Place, Group, other.Place, other.Group);
            while (group != otherGroup)
                if (group != null && group.Level >= (otherGroup?.Level ?? 0))
                    (place, group) = (group.Place, group.Outer);
                else
                    (otherPlace, otherGroup) = (otherGroup!.Place, otherGroup.Outer);
            return place.CompareTo(otherPlace);
        }
    }
}
