/*
 * Finds or sorts things by their distance from the point PointCamera gives. The searches differ in
 * how they filter and locate things, and share one loop in Nearest.
 */
namespace Tervik.SDK.Cameras;

// What is nearest to where the player looks.
partial class GameCamera
{
    public IPositionDefine? FindNearest(IEnumerable<IPositionDefine> _list, Func<IPositionDefine, bool>? _condition = null) =>
        Nearest(_list.Where(_condition ?? (_ => true)), thing => thing.Position);

    public SceneObject? FindNearest(IEnumerable<SceneObject> _list) => Nearest(_list, thing => PositionOf(thing));

    /// <summary>Things that have no object in the scene now are passed over.</summary>
    public T? FindNearest<T>(IEnumerable<T> _list, Func<T, bool>? _condition = null) where T : class, IObjectGetter =>
        Nearest(_list.Where(thing => thing != null && (_condition == null || _condition(thing))), thing => PositionOf(thing.GetGameObject()));

    public void SortByDistance<T>(List<T> _list) where T : IPositionDefine => SortByDistance(_list, PointCamera());

    public void SortByDistance<T>(List<T> _list, Vector3 _center) where T : IPositionDefine =>
        _list.Sort((one, other) => SortByDistance(one, other, _center));

    /// <summary>
    /// Squared distances order things just as real ones do and spare the root.
    /// </summary>
    public int SortByDistance(IPositionDefine _e1, IPositionDefine _e2, Vector3 _center) =>
        Vector3.DistanceSquared(_center, _e1.Position).CompareTo(Vector3.DistanceSquared(_center, _e2.Position));

    /// <summary>
    /// Null tells Nearest to pass the thing over.
    /// </summary>
    static Vector3? PositionOf(SceneObject? thing) => thing.OrNull()?.Transform.Position;

    /// <summary>
    /// Null when nothing has a place. Only a strictly smaller distance replaces the best, so the
    /// first of equals wins: squared distances 9, 4, 4 give the second thing.
    /// </summary>
    static T? Nearest<T>(IEnumerable<T> things, Func<T, Vector3?> placeOf) where T : class
    {
        var center = PointCamera();
        var (nearest, best) = (default(T), float.MaxValue);
        foreach (var thing in things)
            if (placeOf(thing) is { } place && Vector3.DistanceSquared(center, place) is var distance && distance < best)
                (nearest, best) = (thing, distance);
        return nearest;
    }
}
