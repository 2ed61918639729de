namespace Tervik.SDK.Widgets;

/// <summary>Continues the edges of a picture over everything around it, such as the shade around a spotlight.</summary>
public sealed class Fill : MeshEffect
{
    /// <summary>How far beyond the border the picture is continued, in the ways after which it is drawn anew.</summary>
    const float Margin = 75;

    Vector2 currentPos;

    /// <summary>Whose picture and colour the edges continue.</summary>
    [Designer] Image? OwnerImage;

    /// <summary>What is to be covered; the canvas when not given.</summary>
    [Designer] RectTransform? Border;

    /// <summary>How far the picture may move before it is drawn anew.</summary>
    [Designer] float Borders = 100;

    public override void ModifyMesh(UIMesh mesh)
    {
        Border ??= GetInParents<Canvas>()?.Rect;
        if (OwnerImage == null || Border == null)
            return;
        currentPos = Place;
        var (own, all) = (((RectTransform)Transform).Rect, Cover(Border));
        var picture = OwnerImage.Sprite is { } sprite ? sprite.UVs(new(0.5f)) : new(mesh[0].UV.X, mesh[0].UV.Y, 0, 0);
        ReadOnlySpan<Vector2> places = [all.Min, own.Min, own.Max, all.Max];
        ReadOnlySpan<Vector2> coordinates = [picture.Min, picture.Min, picture.Max, picture.Max];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var place = Cell(places, column, row);
                if ((column, row) != (1, 1) && place is { Width: > 0, Height: > 0 })
                    mesh.AddQuad(place, Cell(coordinates, column, row), OwnerImage.Color);
            }
    }

    protected override void OnLateFrame()
    {
        var way = Vector2.Abs(Place - currentPos);
        if (way.X >= Borders || way.Y >= Borders)
            Graphic?.Redraw();
    }

    Vector2 Place => new(Transform.Position.X, Transform.Position.Y);

    /// <summary>The border and far more around it, in the picture's own units.</summary>
    Rect Cover(RectTransform border)
    {
        var (min, max) = (Transform.ToLocal(border.ToWorld(new(border.Rect.Min, 0))), Transform.ToLocal(border.ToWorld(new(border.Rect.Max, 0))));
        var margin = new Vector2(Margin * Borders);
        return Rect.FromMinMax(new Vector2(min.X, min.Y) - margin, new Vector2(max.X, max.Y) + margin);
    }

    static Rect Cell(ReadOnlySpan<Vector2> lines, int column, int row) =>
        Rect.FromMinMax(new(lines[column].X, lines[row].Y), new(lines[column + 1].X, lines[row + 1].Y));
}
