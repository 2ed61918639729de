/*
 * Guides the player through one collection and one sale, pointing at a single target at a time.
 * Lead is the script; it waits on flags that OnItemsUpdate sets from the global item event, so
 * Begin subscribes before it starts Lead, and End unsubscribes and stops it.
 */
namespace Tervik.Town.Meadow;

/// <summary>Shows a new player what to tap first: ripe goods, the market, and a sale there.</summary>
public sealed class Welcome : TutorialAction
{
    /// <summary>Until the strip with the basket stands still.</summary>
    const float BasketPause = 0.3f;

    [Designer] EntityData field = null!;
    [Designer] RectTransform marketButton = null!;

    bool hasGained, hasSold;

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

    void OnItemsUpdate(int id, double count, SceneObject? source)
    {
        // Both flags only ever turn on, and any item counts: a gain of 2 sets hasGained, a loss of
        // 2 hasSold.
        hasGained |= count > 0;
        hasSold |= count < 0;
    }

    IEnumerator Lead()
    {
        if (PlayerEntities.Current.GetEntities(field).LastOrDefault() is not { } ripe)
        {
            Complete();
            yield break;
        }
        // If the feed window closes with nothing gained, the hand goes back to the field.
        while (!hasGained)
        {
            FloatingGUI.HandBegin(TargetsKey, ripe.ViewObjectTransform, default, Vector3.UnitY);
            yield return Wait.Until(() => hasGained || UIFeedBase.CurrentFeedWindow != null);
            yield return Wait.Seconds(BasketPause);
            if (UIFeedBase.GetItemObject(null, false) is { } basket)
                FloatingGUI.HandBegin(TargetsKey, basket.Transform, default, Vector3.UnitY);
            yield return Wait.Until(() => hasGained || UIFeedBase.CurrentFeedWindow == null);
        }
        FloatingGUI.ArrowShow(TargetsKey, marketButton, Vector3.UnitY, 0);
        yield return Wait.Until(GUIManager.IsWindowOpened<MarketWindow>);
        FloatingGUI.Hide(TargetsKey);
        yield return Wait.Seconds(0.4f);
        var offer = GUIManager.GetWindow<MarketWindow>()!.GetInChildren<MarketRow>()?.GetInChildren<Button>()?.Transform;
        FloatingGUI.FrameShow(TargetsKey, offer, Vector3.Zero, new(6), 0, false, true);
        // Closing the market without a sale ends the lesson too, so it can't wait forever.
        yield return Wait.Until(() => hasSold || !GUIManager.IsWindowOpened<MarketWindow>());
        Complete();
    }
}
