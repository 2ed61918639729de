namespace Tervik.Town.Lessons;

/// <summary>Shows a new player what to do first: harvest and sow.</summary>
public sealed class Welcome : TutorialAction
{
    /// <summary>Until the strip stands still.</summary>
    const float StripPause = 0.3f;

    [Designer] EntityData field = null!;

    protected override void Begin() => Run(Lead());

    protected override void End() => StopRoutines();

    IEnumerator Lead()
    {
        var fields = PlayerEntities.Current.GetEntities<EntityFarm>(field);
        if (fields.Count == 0)
        {
            Complete();
            yield break;
        }
        while (!fields.Exists(one => one.IsWorking()))
            yield return Work(fields.FindLast(one => one.IsReady()) ?? fields[^1]);
        FloatingGUI.Hide(TargetsKey);
        Complete();
    }

    /// <summary>Leads to a field, and then from the strip's first icon, the basket or the seeds, back to it.</summary>
    IEnumerator Work(EntityFarm next)
    {
        var wasReady = next.IsReady();
        FloatingGUI.HandBegin(TargetsKey, next.ViewObjectTransform, default, Vector3.UnitY);
        yield return Wait.Until(() => IsDone() || IsFieldOpen());
        yield return Wait.Seconds(StripPause);
        if (!IsDone() && IsFieldOpen() && UIFeedBase.GetItemObject(null, true) is { } icon)
        {
            FloatingGUI.HandBegin(TargetsKey, icon.Transform, default, Vector3.UnitY);
            FloatingGUI.HandAppend(TargetsKey, next.ViewObjectTransform, default, Vector3.UnitY);
        }
        yield return Wait.Until(() => IsDone() || !IsFieldOpen());

        bool IsDone() => next.IsReady() != wasReady || next.IsWorking();

        static bool IsFieldOpen() => UIFeedBase.CurrentFeedWindow is { target: EntityFarm };
    }
}
