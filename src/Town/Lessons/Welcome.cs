namespace Tervik.Town.Lessons;

/// <summary>Shows a new player what to do first: harvest, sow, and sell something in the market.</summary>
public sealed class Welcome : TutorialAction
{
    /// <summary>Until the strip stands still.</summary>
    const float StripPause = 0.3f;

    [Designer] EntityData field = null!;
    [Designer] RectTransform marketButton = null!;

    bool hasSold;

    protected override void Begin()
    {
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        Run(Lead());
    }

    protected override void End()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        StopRoutines();
    }

    void OnItemsUpdate(int id, double count, SceneObject? source) => hasSold |= count < 0;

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
        FloatingGUI.ArrowShow(TargetsKey, marketButton, Vector3.UnitY, 0);
        yield return Wait.Until(GUIManager.IsWindowOpened<MarketWindow>);
        FloatingGUI.Hide(TargetsKey);
        hasSold = false;
        yield return Wait.Seconds(0.4f);
        var offer = GUIManager.GetWindow<MarketWindow>()!.GetInChildren<MarketRow>()?.GetInChildren<Button>()?.Transform;
        FloatingGUI.FrameShow(TargetsKey, offer, Vector3.Zero, new(6), 0, false, true);
        yield return Wait.Until(() => hasSold || !GUIManager.IsWindowOpened<MarketWindow>());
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
