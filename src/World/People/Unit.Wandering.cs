/*
 * Leads a unit from waypoint to waypoint for as long as UnitPath names a next one. Wander is the
 * routine behind it: it runs WalkLeg, then PlayArrival, rests, and heads for a point from
 * FindFreePoint. WalkLeg reports a jam through hasFailed. Listeners of OnStop may send the unit
 * elsewhere after a leg, so Wander goes on only while MoveCoroutine is still its own.
 */
namespace Tervik.SDK.World.Units;

// Walks over nets of waypoints.
public partial class Unit
{
    /// <summary>A leg that takes more than this many times as long as it should is given up.</summary>
    const float Patience = 3;

    const int MostTries = 6;

    bool hasFailed;

    /// <summary>Wanders from waypoint to waypoint without end. Without a net it strolls about on the waypoint or where it is.</summary>
    public virtual bool MoveAround(UnitPath? pathData, UnitPathPosition? firstPoint)
    {
        if (pathData != null)
            return Begin(Wander(pathData, firstPoint));
        return firstPoint != null
            ? MoveAround(firstPoint.Center, firstPoint.Size, false)
            : MoveAround(Transform.Position, Vector2.One, false);
    }

    IEnumerator Wander(UnitPath path, UnitPathPosition? first)
    {
        // Gives Begin time to store this routine in MoveCoroutine, which is read next.
        yield return null;
        var own = MoveCoroutine;
        var (current, destination) = FindStart(path, first);
        UsedPoint = current;
        var others = GetOthers();
        var pause = Wait.Seconds(0);
        UnitPathPosition? previous = null;
        while (current != null)
        {
            yield return WalkLeg(destination, others);
            MoveStop();
            if (MoveCoroutine != own)
                yield break;
            var timeOffset = PlayArrival(current);
            // After a jam it goes on from the waypoint nearest to where it stands, and the one it
            // missed counts as previous.
            if (hasFailed)
                (previous, current) = (current, path.GetNearest(Transform.Position)!);
            // MoveStop has cleared UsedPoint; taking the next one before the rest counts the unit
            // among its Users early.
            var next = UsedPoint = path.GetNext(current, previous);
            if (next == null)
                break;
            yield return null;
            pause.Seconds = current.Wait.GetRandom();
            yield return pause;
            // Read only after the first rest, as it depends on the moment: 0.7 seconds left and an
            // offset of 0.5 make 1.2 more.
            pause.Seconds = Appearance.CurrentAnimationTimeLeft() + timeOffset;
            yield return pause;
            while (IsPaused)
                yield return null;
            (previous, current) = (current, next);
            destination = FindFreePoint(current, others);
        }
        Stop();
    }

    /// <summary>The first waypoint and the way onto it; it stays where it is when it stands there already.</summary>
    (UnitPathPosition? At, Vector3 Destination) FindStart(UnitPath path, UnitPathPosition? first)
    {
        var here = path.GetOverlapping(Transform.Position);
        var start = first ?? here ?? path.GetNearest(Transform.Position);
        return (start, start == null || start == here ? Transform.Position : start.GetRandomPoint(false, Transform.Parent));
    }

    IEnumerator WalkLeg(Vector3 destination, List<Unit>? others)
    {
        hasFailed = false;
        MoveStart(destination);
        var (stuck, nearest) = (0f, float.MaxValue);
        // In seconds: 4 units at speed 2 should take 2 and may take 6. Pauses don't count, and a
        // distance of 0 ends the leg without a step.
        var patience = Vector3.Distance(Transform.Position, destination) * Patience / Speed;
        while (patience > 0)
        {
            if (IsPaused)
            {
                yield return null;
                continue;
            }
            if (MoveStep(destination, Speed))
                yield break;
            var distance = DoLocalAvoidance(others);
            // Others who are no farther off than in the last step block the way; null means nobody
            // does. Blocked time counts half, so 2 seconds of it make a jam, and a free second
            // takes back two blocked ones.
            var isBlocked = distance < 0 || distance <= nearest;
            stuck = MathF.Max(0, stuck + (isBlocked ? 0.5f : -1) * Time.Delta);
            nearest = distance ?? float.MaxValue;
            hasFailed = stuck >= 1;
            if (hasFailed)
                yield break;
            patience -= Time.Delta;
            yield return null;
        }
    }

    /// <summary>Perhaps does something at a waypoint. Returns how many seconds longer it stays for that.</summary>
    float PlayArrival(UnitPathPosition at)
    {
        if (at.States.Length == 0 || Chance.Value * 99 >= at.StateChance)
            return 0;
        var state = Chance.Pick(at.States);
        if (state.FlipState != UnitPath.FlipState.Unchanged)
            Appearance.Reverted = state.FlipState == UnitPath.FlipState.Right;
        if (state.AnimationName.IsDefined)
            Appearance.TriggerState(state.Hash, false);
        return state.DurationOffset;
    }

    Vector3 FindFreePoint(UnitPathPosition at, List<Unit>? others)
    {
        var point = at.GetRandomPoint(false, Transform.Parent);
        // Six points at most; the sixth is taken unchecked, so that a crowded waypoint doesn't
        // hold up the walk.
        for (var tries = 1; tries < MostTries && !IsPositionFree(point, others); tries++)
            point = at.GetRandomPoint(false, Transform.Parent);
        return point;
    }
}
