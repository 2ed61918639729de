namespace Tervik.Engine.Walking;

/// <summary>Walks to where it is sent, around what is closed on the ground and around other walkers.</summary>
public sealed class WalkAgent : Component
{
    /// <summary>How far before others it begins to go around them.</summary>
    const float Foresight = 0.8f;

    static readonly List<WalkAgent> all = [];

    readonly List<Vector3> way = [];
    int passed;

    static WalkAgent() => Statics.OnReset(all.Clear);

    /// <summary>Units a second.</summary>
    [Designer] public float Speed { get; set; } = 1;
    [Designer] public float Radius { get; set; } = 0.25f;

    /// <summary>How near to its goal it may stop.</summary>
    [Designer] public float StoppingDistance { get; set; } = 0.05f;

    [Designer] public bool AvoidsOthers { get; set; } = true;

    /// <summary>Whether it keeps to the open ground. Animals walk in their yards, which are closed to all others.</summary>
    [Designer] public bool KeepsToGround { get; set; } = true;

    /// <summary>Whether it moves and turns its object; otherwise somebody else does and follows <see cref="NextPosition"/>.</summary>
    [Designer] public bool MovesObject { get; set; } = true;

    public event Action<WalkAgent>? Arrived;

    /// <summary>Where it has come to.</summary>
    public Vector3 NextPosition { get; private set; }
    public Vector3 Velocity { get; private set; }
    public bool HasPath => passed < way.Count;

    /// <summary>The corners still ahead.</summary>
    public ReadOnlySpan<Vector3> Path => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(way)[passed..];

    public bool IsOnGround => Ground?.IsWalkable(NextPosition) ?? true;

    /// <summary>The length of the way still ahead.</summary>
    public float RemainingDistance
    {
        get
        {
            var (length, from) = (0f, NextPosition);
            foreach (var corner in Path)
            {
                length += Vector3.Distance(from, corner);
                from = corner;
            }
            return length;
        }
    }

    WalkGround? Ground => KeepsToGround ? WalkGround.Current : null;

    /// <summary>Sets out. False when no way leads there or part of the way; then it stands still.</summary>
    public bool SetDestination(Vector3 destination)
    {
        Stop();
        if (Ground is { } ground)
            return ground.FindWay(NextPosition, destination, way);
        way.Add(destination);
        return true;
    }

    /// <summary>Puts it on the ground at a place, or as near to it as twice its size. False when all is closed there.</summary>
    public bool Warp(Vector3 position)
    {
        Stop();
        if (Ground is { } ground && !ground.TryFindNearest(position, 1 + 4 * Radius, out position))
            return false;
        NextPosition = position;
        if (MovesObject)
            Transform.Position = position;
        return true;
    }

    public void Stop()
    {
        way.Clear();
        (passed, Velocity) = (0, Vector3.Zero);
    }

    protected internal override void OnEnable()
    {
        all.Add(this);
        NextPosition = Transform.Position;
    }

    protected internal override void OnDisable()
    {
        all.Remove(this);
        Stop();
    }

    protected internal override void OnFrame()
    {
        if (!HasPath)
        {
            NextPosition = Transform.Position;
            return;
        }
        if (Time.Delta <= 0)
            return;
        var from = NextPosition;
        Walk(Speed * Time.Delta);
        Velocity = (NextPosition - from) / Time.Delta;
        if (MovesObject)
            Follow();
        if (HasPath && (passed < way.Count - 1 || Vector3.Distance(NextPosition, way[^1]) > StoppingDistance))
            return;
        Stop();
        Arrived?.Invoke(this);
    }

    void Walk(float distance)
    {
        while (HasPath)
        {
            var ahead = way[passed] - NextPosition;
            var length = ahead.Length();
            if (length > distance)
            {
                Step(ahead / length, distance);
                return;
            }
            NextPosition = way[passed++];
            distance -= length;
        }
    }

    void Step(Vector3 direction, float distance)
    {
        if (AvoidsOthers && FindInTheWay(direction) is { } other)
        {
            var apart = Radius + other.Radius;
            if (!IsTaken(way[passed], other))
                direction = GoAround(other.NextPosition - NextPosition, apart, direction);
            else if (Vector3.Distance(other.NextPosition, NextPosition) <= apart + distance)
            {
                // This is near enough.
                passed++;
                return;
            }
        }
        var next = NextPosition + distance * direction;
        if (Ground is { } ground && !ground.IsWalkable(next) && ground.IsWalkable(NextPosition))
        {
            // Others have made it leave its way, and now something stands between.
            ground.FindWay(NextPosition, way[^1], way);
            passed = 0;
            return;
        }
        NextPosition = next;
    }

    /// <summary>The nearest of those whom it would walk into before it gets to the next corner.</summary>
    WalkAgent? FindInTheWay(Vector3 direction)
    {
        WalkAgent? found = null;
        var (nearest, length) = (float.MaxValue, Vector3.Distance(NextPosition, way[passed]));
        foreach (var other in all)
        {
            if (other == this || !other.AvoidsOthers)
                continue;
            var (apart, ahead) = (Radius + other.Radius, other.NextPosition - NextPosition);
            var (square, along) = (ahead.LengthSquared(), Vector3.Dot(ahead, direction));
            if (along <= 0 || square >= nearest || square > (apart + Foresight) * (apart + Foresight) || square - along * along >= apart * apart)
                continue;
            if (along < length || IsTaken(way[passed], other))
                (found, nearest) = (other, square);
        }
        return found;
    }

    bool IsTaken(Vector3 place, WalkAgent other) => Vector3.Distance(place, other.NextPosition) < Radius + other.Radius;

    /// <summary>Past somebody on the side where it is already. Two who meet head-on both keep to the right.</summary>
    Vector3 GoAround(Vector3 other, float apart, Vector3 direction)
    {
        var length = other.Length();
        var ahead = length > 0 ? other / length : direction;
        var aside = new Vector3(ahead.Z, 0, -ahead.X);
        if (Vector3.Dot(aside, direction) < -0.01f)
            aside = -aside;
        // Along the edge of the other's circle, or out of it.
        var turn = MathF.Min(2, apart / length);
        var around = Vector3.Normalize(aside * turn + ahead * (turn < 1 ? MathF.Sqrt(1 - turn * turn) : 2 - 2 * turn));
        return Ground?.IsWalkable(NextPosition + Radius * around) ?? true ? around : direction;
    }

    void Follow()
    {
        Transform.Position = NextPosition;
        if (Velocity.X == 0 && Velocity.Z == 0)
            return;
        var ahead = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(Velocity.X, Velocity.Z), 0, 0);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, ahead, 1 - MathF.Exp(-12 * Time.Delta));
    }
}
