namespace Tervik.SDK.Geometry;

public static class ExBounds
{
    /// <summary>A random point of the box; with <paramref name="yAsZero"/> at the height of its centre.</summary>
    public static Vector3 GetRandomPoint(this Bounds box, bool yAsZero) =>
        box.Center + (yAsZero ? box.Size.RandomXZ(-0.5f, 0.5f) : box.Size.RandomXYZ(-0.5f, 0.5f));
}
