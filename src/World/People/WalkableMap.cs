/*
 * Replaces the current walking ground whenever the map reports its grid initialized.
 */
namespace Tervik.World.People;

/// <summary>Lets characters walk wherever nothing stands on the map.</summary>
public sealed class WalkableMap : Component
{
    protected override void OnWake() => Map.OnGridInitialized += Open;

    protected override void OnDestroy() => Map.OnGridInitialized -= Open;

    static void Open(Vector3 center, int width, int depth)
    {
        var map = Map.Instance;
        var corner = map.Map2World(new Vector2(-0.5f));
        // The corner lies half a cell before node (0, 0); a missing node counts as blocked, like
        // an occupied one.
        WalkGround.Current = new(width, depth, corner.xz(), (x, y) => map[x, y] is { Walkable: true } node && node.GetObject() == null);
    }
}
