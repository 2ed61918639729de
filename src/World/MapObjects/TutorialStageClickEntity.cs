/*
 * Completes a tutorial step when one of the targets is selected. Subscribe() lets the camera
 * restrictions pass for the targets and listens to their map data, at the first or second select
 * event depending on HighPriority; Unsubscribe() undoes both.
 */
namespace Tervik.SDK.Tutorial;

/// <summary>Waits until the player taps one of the targets, which stay usable meanwhile.</summary>
[StageName("Conditions/OnEntityClick")]
public sealed class TutorialStageClickEntity : TutorialCondition
{
    readonly List<ComponentMapObjectData> SubscribedTo = [];

    /// <summary>Whether the tap does nothing else.</summary>
    [Designer] bool HighPriority { get; set; }

    /// <summary>
    /// With no targets there is nothing to tap, so the condition counts as met.
    /// </summary>
    protected override bool Holds() => Targets.Count == 0;

    protected override void Subscribe()
    {
        GameCamera.Allow(this, GameCamera.Restrictions.None, null, Targets);
        // Targets can change while the step waits, so the places are remembered here for
        // Unsubscribe().
        SubscribedTo.AddRange(Targets.Select(target => target.GetData<ComponentMapObjectData>()).OfType<ComponentMapObjectData>());
        foreach (var place in SubscribedTo)
            if (HighPriority)
                place.OnSelectFirst += OnFirstSelect;
            else
                place.OnSelectSecond += OnSelect;
    }

    protected override void Unsubscribe()
    {
        GameCamera.Disallow(this);
        foreach (var place in SubscribedTo)
        {
            // Both are removed whatever HighPriority says; removing a handler that was never added
            // does nothing.
            place.OnSelectFirst -= OnFirstSelect;
            place.OnSelectSecond -= OnSelect;
        }
        SubscribedTo.Clear();
    }

    bool OnFirstSelect(bool isOwn)
    {
        Complete();
        return isOwn;
    }

    void OnSelect(bool isOwn) => Complete();
}
