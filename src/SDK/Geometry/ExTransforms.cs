namespace Tervik.SDK.Geometry;

public static class ExTransforms
{
    static readonly Quaternion quarterTurn = Angles.ToRotation(new(0, 90, 0));

    /// <summary>
    /// Mirrors an object along the diagonal that the player looks along: both walls that he sees stay in sight, and the sides of its footprint change places.
    /// </summary>
    public static void FlipXZ(this Transform place)
    {
        place.LocalRotation = quarterTurn * Angles.Mirror(place.LocalRotation, new(-1, 1, 1));
        place.LocalScale *= new Vector3(-1, 1, 1);
    }
}
