namespace Tervik.Town.People;

/// <summary>Base of what sends characters somewhere and may wait until all have arrived.</summary>
public abstract class TutorialActionWalk : TutorialAction
{
    /// <summary>Those who haven't arrived yet.</summary>
    readonly List<Unit> waitList = [];

    /// <summary>Whether only the first one who can walk does.</summary>
    [Designer] bool FirstTargetOnly { get; set; } = true;
    [Designer] bool WaitForComplete { get; set; } = true;

    /// <summary>False when it can't go.</summary>
    protected abstract bool Send(Unit unit);

    protected override void Begin()
    {
        // Some may still be on the way from the last time.
        foreach (var unit in waitList.ToList())
            Leave(unit);
        foreach (var target in GetTargetObjects())
            if (Move(target) && FirstTargetOnly)
                break;
        TryComplete();
    }

    bool Move(SceneObject target)
    {
        if (target.GetInChildren<Unit>() is not { } unit)
            return false;
        // It may have been on its way elsewhere. The end of that way counts as its arrival, unless its own kind stops it before.
        ReactorOf(unit)?.TutorialMoveBegin();
        unit.OnStop += StopChecker;
        waitList.Add(unit);
        if (!Send(unit))
            Leave(unit);
        return true;
    }

    void StopChecker(Unit unit)
    {
        Leave(unit);
        TryComplete();
    }

    void Leave(Unit unit)
    {
        unit.OnStop -= StopChecker;
        if (waitList.Remove(unit))
            ReactorOf(unit)?.TutorialMoveEnd();
    }

    void TryComplete()
    {
        if (!WaitForComplete || waitList.Count == 0)
            Complete();
    }

    static TutorialActionMoveReactor? ReactorOf(Unit unit) => unit.View?.Entity as TutorialActionMoveReactor;
}
