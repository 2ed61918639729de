namespace Tervik.Engine.UI;

/// <summary>Where an element lies in the window, worked out anew only after it or the view of its canvas moved.</summary>
struct Placement
{
    Canvas? canvas;
    int transformVersion;
    int viewVersion;

    /// <summary>From the element's own units to pixels.</summary>
    public Matrix3x2 OnScreen { get; private set; }

    /// <summary>Grows whenever the element moved.</summary>
    public int Version { get; private set; }

    public void Refresh(Transform transform, Canvas root)
    {
        if (canvas == root && transformVersion == transform.Version && viewVersion == root.ViewVersion)
            return;
        (canvas, viewVersion) = (root, root.ViewVersion);
        OnScreen = root.ToScreen(transform.World);
        transformVersion = transform.Version;
        Version++;
    }

    public readonly Rect Cover(Rect rect) => Cover(rect, OnScreen);

    /// <summary>The upright rectangle around a rectangle that was moved, and perhaps turned, by a matrix.</summary>
    public static Rect Cover(Rect rect, in Matrix3x2 matrix)
    {
        var middle = Vector2.Transform(rect.Center, matrix);
        var half = Vector2.Abs(new Vector2(matrix.M11, matrix.M12)) * rect.Width / 2 + Vector2.Abs(new Vector2(matrix.M21, matrix.M22)) * rect.Height / 2;
        return Rect.FromMinMax(middle - half, middle + half);
    }
}
