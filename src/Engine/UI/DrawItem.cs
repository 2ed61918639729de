namespace Tervik.Engine.UI;

/// <summary>What the draw list keeps of one element: its mesh, where it lies and its part of the great lists.</summary>
sealed class DrawItem(Graphic graphic)
{
    /// <summary>Something smaller is on its way to appear or vanish, and not worth a mesh of its own.</summary>
    const float SmallestScale = 0.05f;

    /// <summary>How much larger than it was made something may become while it moves. Popping up overshoots by less.</summary>
    const float LargestStretch = 1.5f;

    readonly UIMesh mesh = new();
    Rect bounds;
    Matrix3x2 matrix;
    float alpha;
    int seenPlace;
    bool wasMoving = true;

    public float PixelsPerUnit { get; private set; }
    public bool IsStale { get; set; } = true;

    /// <summary>Whether anything of it is to be seen. Only then the values below mean something.</summary>
    public bool IsVisible { get; private set; }
    public Texture Texture { get; private set; } = GlyphAtlas.Texture;
    public Material Material { get; private set; } = Material.Default;
    public Rect? Clip { get; private set; }
    public Footprint Footprint { get; private set; }

    /// <summary>Its vertices are not yet in the draw list as they are now.</summary>
    public bool IsChanged { get; set; }

    /// <summary>The edition of the draw list that it was last written into.</summary>
    public int Edition { get; set; }

    /// <summary>Where its vertices and indices are in that edition.</summary>
    public int FirstVertex { get; set; }
    public int FirstIndex { get; set; }

    /// <summary>The number of its first vertex within its batch.</summary>
    public int BatchVertex { get; set; }

    public int VertexCount => mesh.VertexCount;
    public int IndexCount => mesh.IndexCount;

    /// <summary>Takes in what happened to the element. Returns whether it no longer fits the part of the draw list that it had.</summary>
    public bool Refresh()
    {
        ref readonly var place = ref graphic.RefreshPlace();
        var isMoving = seenPlace != place.Version;
        seenPlace = place.Version;
        var comesToRest = wasMoving && !isMoving;
        wasMoving = isMoving;
        var (vertices, indices) = (VertexCount, IndexCount);
        var scale = Canvas.Scale(place.OnScreen);
        var isNew = RefreshMesh(isMoving && (PixelsPerUnit == 0 || scale < LargestStretch * PixelsPerUnit) ? 0 : scale);
        var nowAlpha = graphic.Group?.TotalAlpha ?? 1;
        if (isNew || isMoving || comesToRest || nowAlpha != alpha)
        {
            IsChanged = true;
            alpha = nowAlpha;
            matrix = graphic.SnapsToPixels && !isMoving ? Snap(place.OnScreen) : place.OnScreen;
        }
        return RefreshLook() | vertices != VertexCount | indices != IndexCount;
    }

    /// <summary>
    /// While an element moves, as when it pops up, its mesh stays as it is made for the canvas's scale; once it rests, or the player comes closer, it
    /// is made for its own.
    /// </summary>
    /// <param name="scale">Pixels for each unit where it rests; 0 while it moves.</param>
    bool RefreshMesh(float scale)
    {
        if (!IsStale && (scale < SmallestScale || graphic.IsSharpAt(scale)))
            return false;
        PixelsPerUnit = scale >= SmallestScale ? scale : PixelsPerUnit > 0 ? PixelsPerUnit : graphic.Canvas!.PixelsPerUnit;
        IsStale = false;
        mesh.Clear();
        try
        {
            graphic.Draw(mesh);
            ApplyEffects();
        }
        catch (Exception error)
        {
            mesh.Clear();
            Log.Exception(error, graphic);
        }
        if (!IsColored())
            mesh.Clear();
        bounds = Measure();
        return true;
    }

    void ApplyEffects()
    {
        var components = graphic.SceneObject.Components;
        for (var i = 0; i < components.Count && mesh.VertexCount > 0; i++)
            if (components[i] is MeshEffect { IsActive: true } effect)
                effect.ModifyMesh(mesh);
    }

    /// <summary>What only catches taps, such as the shade around a window, would cost as much as the whole screen in colour.</summary>
    bool IsColored()
    {
        foreach (ref readonly var vertex in mesh.Vertices)
            if (vertex.Color.A > 0)
                return true;
        return false;
    }

    Rect Measure()
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var vertex in mesh.Vertices)
        {
            var position = new Vector2(vertex.Position.X, vertex.Position.Y);
            (min, max) = (Vector2.Min(min, position), Vector2.Max(max, position));
        }
        return mesh.VertexCount == 0 ? default : Rect.FromMinMax(min, max);
    }

    /// <summary>Returns whether the element belongs into another batch, or may now overlap what it did not before.</summary>
    bool RefreshLook()
    {
        var cover = Placement.Cover(bounds, matrix);
        var sight = graphic.Mask?.Opening ?? new(0, 0, Screen.Size.X, Screen.Size.Y);
        var isVisible = alpha > 0 && IndexCount > 0 && cover.Overlaps(sight) && cover.Overlaps(new(0, 0, Screen.Size.X, Screen.Size.Y));
        if (!isVisible)
        {
            var vanished = IsVisible;
            IsVisible = false;
            return vanished;
        }
        var clip = graphic.Mask == null || sight.Contains(cover) ? null : (Rect?)sight;
        var footprint = Footprint.Of(cover);
        var material = graphic.Material ?? Material.Default;
        if (IsVisible && Texture == graphic.Texture && Material == material && Clip == clip && Footprint.Covers(footprint))
            return false;
        (IsVisible, Texture, Material, Clip, Footprint) = (true, graphic.Texture, material, clip, footprint);
        return true;
    }

    static Matrix3x2 Snap(Matrix3x2 matrix) =>
        matrix.M12 == 0 && matrix.M21 == 0 ? matrix with { M31 = MathF.Round(matrix.M31), M32 = MathF.Round(matrix.M32) } : matrix;

    public void WriteVertices(Span<DrawVertex> target)
    {
        var (color, bytes) = (Color.Clear, 0u);
        var vertices = mesh.Vertices;
        for (var i = 0; i < vertices.Length; i++)
        {
            ref readonly var vertex = ref vertices[i];
            if (vertex.Color != color)
                (color, bytes) = (vertex.Color, (vertex.Color with { A = vertex.Color.A * alpha }).ToBytes());
            target[i] = new(Vector2.Transform(new(vertex.Position.X, vertex.Position.Y), matrix), vertex.UV, bytes);
        }
    }

    public void WriteIndices(Span<ushort> target)
    {
        var indices = mesh.Indices;
        for (var i = 0; i < indices.Length; i++)
            target[i] = (ushort)(indices[i] + BatchVertex);
    }
}
