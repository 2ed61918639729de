namespace Tervik.SDK.World.Units;

public partial class Unit
{
    /// <summary>What lies lower is on the ground.</summary>
    const float GroundHeight = 0.1f;

    /// <summary>Walks from one place to the next until there is none left. False when it can't walk now.</summary>
    public virtual bool Move(Func<Vector3?>? getDestination) => getDestination != null && Begin(Walk(getDestination));

    public virtual bool Move(Vector3 point) => Move([point]);

    public virtual bool Move(Vector3[]? points)
    {
        if (points is not { Length: > 0 })
            return false;
        var next = 0;
        return Move(() => next < points.Length ? points[next++] : null);
    }

    public virtual bool Move(BezierPath? path) => path is { Count: > 0 } && Begin(Follow(path));

    /// <summary>Strolls about on a rectangle. With <paramref name="isLocal"/> the places are those that its parent sees there.</summary>
    public virtual bool MoveAround(Vector3 center, Vector2 area, bool isLocal) => Move(() =>
    {
        var place = center + area.RandomXZ(-0.5f, 0.5f);
        return isLocal && Transform.Parent is { } parent ? parent.ToLocal(place) : place;
    });

    public virtual bool MoveAroundGlobal(Vector3 center, Vector2 area) => MoveAround(center, area, true);

    /// <summary>Ends the whole walk.</summary>
    public virtual void Stop()
    {
        if (MoveCoroutine is not { } ended)
            return;
        MoveStop();
        ended.Stop();
        // Somebody who heard of the stop may have sent it elsewhere.
        if (MoveCoroutine == ended)
            MoveCoroutine = null;
    }

    protected virtual void MoveStart(Vector3 destination)
    {
        MoveVector = DirectionTo(destination);
        IsMoving = true;
        Appearance.OnMove(destination, 1);
        OnStart?.Invoke(this, destination);
    }

    /// <summary>Goes on for a frame. True when it is there.</summary>
    protected virtual bool MoveStep(Vector3 destination, float speed)
    {
        if (!IsMoving)
            return true;
        Appearance.OnMove(destination, speed / Speed);
        var way = destination - Transform.Position;
        var (left, step) = (way.Length(), speed * Time.Delta);
        Transform.Position = left <= step ? destination : Transform.Position + way * (step / left);
        MoveVector = DirectionTo(destination);
        return left - step <= MoveStopThreshold;
    }

    protected virtual void MoveStop()
    {
        (IsMoving, MoveVector, UsedPoint) = (false, Vector3.Zero, null);
        Appearance.OnStop();
        TellStop();
    }

    bool Begin(IEnumerator walk)
    {
        Stop();
        // Somebody who heard of the stop may have sent it elsewhere, but this walk has the last word.
        MoveCoroutine?.Stop();
        if (!CanStartCoroutine)
            return false;
        MoveCoroutine = Run(walk);
        return true;
    }

    Vector3 DirectionTo(Vector3 destination)
    {
        var way = destination - Transform.Position;
        return way == Vector3.Zero ? way : Vector3.Normalize(way);
    }

    IEnumerator Walk(Func<Vector3?> getDestination)
    {
        IsMoving = true;
        yield return null;
        var own = MoveCoroutine;
        var pause = Wait.Seconds(0);
        var next = getDestination();
        while (next is { } destination)
        {
            MoveStart(destination);
            while (IsPaused || !MoveStep(destination, Speed))
                yield return null;
            MoveStop();
            if (MoveCoroutine != own)
                yield break;
            next = getDestination();
            if (next == null)
                break;
            yield return null;
            pause.Seconds = GetRandomWaitTime();
            yield return pause;
            while (IsPaused)
                yield return null;
        }
        Stop();
    }

    IEnumerator Follow(BezierPath path)
    {
        IsMoving = true;
        yield return null;
        Transform.Position = path[0];
        var isGrounded = path[0].Y < GroundHeight;
        yield return null;
        if (path.Count > 1)
        {
            var points = Array.ConvertAll(path.Nodes, node => node.Position);
            var (spline, step) = (new Spline(points), Speed / LengthOf(points));
            for (var part = 0f; part < 1; part += (isGrounded ? 1 : 2) * Time.Delta * step)
            {
                FollowTo(spline.At(part), ref isGrounded);
                yield return null;
            }
        }
        Stop();
    }

    void FollowTo(Vector3 place, ref bool isGrounded)
    {
        var before = Transform.Position;
        Transform.Position = Vector3.Lerp(before, place, 0.8f);
        if (place.Y < GroundHeight != isGrounded)
        {
            isGrounded = !isGrounded;
            Effects.Play(Transform.Position.SetY(0), "DustSmall");
        }
        MoveStep(place, Time.Delta > 0 ? Vector3.Distance(before, Transform.Position) / Time.Delta : Speed);
    }

    /// <summary>Without the last stretch, which so passes a little faster, unless there is no other.</summary>
    static float LengthOf(Vector3[] points)
    {
        var length = 0f;
        for (var i = 1; i < points.Length - 1; i++)
            length += Vector3.Distance(points[i - 1], points[i]);
        return length > 0 ? length : MathF.Max(Vector3.Distance(points[^2], points[^1]), GroundHeight);
    }
}
