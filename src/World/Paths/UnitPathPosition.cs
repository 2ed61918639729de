namespace Tervik.World.Paths;

/// <summary>A waypoint: a rectangle on the ground where characters arrive, wait, and perhaps do something.</summary>
public sealed class UnitPathPosition : Component
{
    /// <summary>Along its own x and z, around its middle.</summary>
    [Designer] public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>The shortest and the longest stay, in seconds.</summary>
    [Designer] public FloatPair Wait { get; set; } = new(2, 4.5f);

    /// <summary>How many of a hundred arrivals play one of the states.</summary>
    [Designer] public byte StateChance { get; set; }

    [Designer] public UnitPath.AnimationState[] States { get; set; } = [];

    /// <summary>How many stand here or are on their way.</summary>
    public int Users { get; internal set; }

    public Vector3 Center => Transform.Position;

    /// <summary>Anywhere on its ground; see <see cref="GetPoint"/>.</summary>
    public Vector3 GetRandomPoint(bool local, Transform? target) => GetPoint(Size.RandomXZ(-0.5f, 0.5f), local, target);

    /// <summary>A point of its own in the world; with <paramref name="local"/> as the target sees it, or itself without one.</summary>
    public Vector3 GetPoint(Vector3 point, bool local, Transform? target)
    {
        if (local && target == null)
            return point;
        var place = Transform.ToWorld(point);
        return local ? target!.ToLocal(place) : place;
    }
}
