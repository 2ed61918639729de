namespace Tervik.Engine.UI;

/// <summary>
/// Everything that the canvases show, ready for the graphics card: the renderer calls <see cref="Refresh"/> once a frame, uploads what it finds
/// if <see cref="Version"/> grew, and draws the batches in order, above the world.
/// </summary>
public static class DrawList
{
    static readonly List<DrawBatch> batches = [];
    static readonly List<Pile> piles = [];
    static DrawVertex[] vertices = [];
    static DrawVertex[] spareVertices = [];
    static ushort[] indices = [];
    static int vertexCount;
    static int indexCount;
    static int pileCount;
    static int edition;
    static int seenStage = -1;

    static DrawList() => Statics.OnReset(() =>
    {
        batches.Clear();
        piles.Clear();
        (vertices, spareVertices, indices) = ([], [], []);
        (vertexCount, indexCount, pileCount, edition, seenStage) = (0, 0, 0, 0, -1);
        Version = 0;
    });

    public static ReadOnlySpan<DrawVertex> Vertices => vertices.AsSpan(0, vertexCount);

    /// <summary>Three for each triangle, either way round, counted from their batch's first vertex.</summary>
    public static ReadOnlySpan<ushort> Indices => indices.AsSpan(0, indexCount);

    public static IReadOnlyList<DrawBatch> Batches => batches;

    /// <summary>Grows when vertices, indices or batches changed.</summary>
    public static int Version { get; private set; }

    /// <summary>Brings the list up to date with the canvases.</summary>
    public static void Refresh()
    {
        Stage.Refresh();
        var letters = GlyphAtlas.Generation;
        var isMisfit = RefreshItems() | seenStage != Stage.Version;
        if (letters != GlyphAtlas.Generation)
            isMisfit |= RefreshItems();
        seenStage = Stage.Version;
        if (isMisfit)
            Assemble();
        else
            WriteChanges();
    }

    static bool RefreshItems()
    {
        var isMisfit = false;
        var shown = Stage.Shown;
        for (var i = 0; i < shown.Count; i++)
            isMisfit |= shown[i].Item.Refresh();
        return isMisfit;
    }

    static void WriteChanges()
    {
        var shown = Stage.Shown;
        for (var i = 0; i < shown.Count; i++)
            if (shown[i].Item is { IsChanged: true, IsVisible: true } item)
            {
                item.WriteVertices(vertices.AsSpan(item.FirstVertex, item.VertexCount));
                item.WriteIndices(indices.AsSpan(item.FirstIndex, item.IndexCount));
                item.IsChanged = false;
                Version++;
            }
    }

    static void Assemble()
    {
        edition++;
        Sort();
        Reserve();
        batches.Clear();
        (vertexCount, indexCount) = (0, 0);
        for (var i = 0; i < pileCount; i++)
            Add(piles[i]);
        (vertices, spareVertices) = (spareVertices, vertices);
        Version++;
    }

    /// <summary>
    /// Puts every element on the lowest pile of its look that it can reach without passing below something it overlaps. So the pictures of a list
    /// come together, and its texts, though they alternate.
    /// </summary>
    static void Sort()
    {
        for (; pileCount > 0; pileCount--)
            piles[pileCount - 1].Clear();
        var shown = Stage.Shown;
        for (var i = 0; i < shown.Count; i++)
            if (shown[i].Item is { IsVisible: true } item)
                FindPile(item).Add(item);
    }

    static Pile FindPile(DrawItem item)
    {
        Pile? found = null;
        for (var i = pileCount - 1; i >= 0; i--)
        {
            if (piles[i].Takes(item))
                found = piles[i];
            if (piles[i].IsTouchedBy(item.Footprint))
                break;
        }
        if (found != null)
            return found;
        if (pileCount == piles.Count)
            piles.Add(new());
        return piles[pileCount++];
    }

    static void Reserve()
    {
        var (vertexTotal, indexTotal) = (0, 0);
        for (var i = 0; i < pileCount; i++)
            foreach (var item in piles[i].Items)
            {
                vertexTotal += item.VertexCount;
                indexTotal += item.IndexCount;
            }
        if (spareVertices.Length < vertexTotal)
            spareVertices = new DrawVertex[vertexTotal * 3 / 2];
        if (indices.Length < indexTotal)
            indices = new ushort[indexTotal * 3 / 2];
    }

    static void Add(Pile pile)
    {
        var (firstVertex, firstIndex) = (vertexCount, indexCount);
        foreach (var item in pile.Items)
        {
            var target = spareVertices.AsSpan(vertexCount, item.VertexCount);
            if (item.IsChanged || item.Edition != edition - 1)
                item.WriteVertices(target);
            else
                vertices.AsSpan(item.FirstVertex, item.VertexCount).CopyTo(target);
            (item.FirstVertex, item.FirstIndex, item.BatchVertex) = (vertexCount, indexCount, vertexCount - firstVertex);
            item.WriteIndices(indices.AsSpan(indexCount, item.IndexCount));
            (item.IsChanged, item.Edition) = (false, edition);
            vertexCount += item.VertexCount;
            indexCount += item.IndexCount;
        }
        var look = pile.Items[0];
        batches.Add(new(look.Texture, look.Material, look.Clip, firstVertex, vertexCount - firstVertex, firstIndex, indexCount - firstIndex));
    }
}
