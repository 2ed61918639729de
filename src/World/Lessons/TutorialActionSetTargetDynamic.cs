/*
 * Fills the script's targets with the scene objects registered under a name, and can point at the
 * first of them. Begin clears the old targets, subscribes to objects appearing and disappearing,
 * and tries CheckTargets, which completes the stage on success. If nothing is found, the stage can
 * wait for OnAppear to try again. End drops the subscriptions, or with AutoUpdate keeps them until
 * the root script is over.
 */
namespace Tervik.World.Lessons;

/// <summary>Chooses the things in the scene that go by a name, perhaps as soon as there are any, and may point at the first.</summary>
[StageName("Targets/SetTargetDynamic")]
public sealed class TutorialActionSetTargetDynamic : TutorialAction
{
    IReadOnlyList<DynamicTarget> found = [];
    TutorialBase? followed;

    [Designer] StringHashed TargetName { get; set; } = "testTarget";
    [Designer] bool WaitToAppear { get; set; } = true;
    [Designer] bool ApplyArrow { get; set; }

    /// <summary>From the target to the pointer.</summary>
    [Designer] Vector3 Side { get; set; }
    [Designer] float ArrowRotation { get; set; }
    [Designer] bool UseFrame { get; set; }

    /// <summary>Whether the targets follow what comes and goes, until the script ends.</summary>
    [Designer] bool AutoUpdate { get; set; }

    public void ReCheckTargets(DynamicTarget target)
    {
        // An object that wasn't among the last results can't change them by going away.
        if (found.Contains(target))
            CheckTargets();
    }

    public bool CheckTargets()
    {
        // A copy, since the list goes on changing.
        found = [.. DynamicTarget.Find(TargetName.ToString()) ?? []];
        FloatingGUI.Hide(Root);
        if (found.Count == 0)
            return false;
        if (ApplyArrow && UseFrame)
            FloatingGUI.FrameShow(Root, found[0].Transform, Side, Vector4.One, ArrowRotation, true, false);
        else if (ApplyArrow)
            FloatingGUI.ArrowShow(Root, found[0].Transform, Side, ArrowRotation);
        Targets.Clear();
        UITargets.Clear();
        // Objects that show an entity count as that entity; others are kept as scene objects.
        foreach (var target in found)
            if (target.Get<EntityView>()?.Entity is { } entity)
                Targets.Add(entity);
            else
                UITargets.Add(target.SceneObject);
        GameCamera.UpdateRestrictions(TargetsKey);
        Complete();
        return true;
    }

    protected override void Begin()
    {
        // A replay may find subscriptions left from an earlier AutoUpdate; dropping them avoids
        // handling each event twice.
        StopFollowing();
        Targets.Clear();
        UITargets.Clear();
        GameCamera.UpdateRestrictions(TargetsKey);
        DynamicTarget.OnEnabled += OnAppear;
        DynamicTarget.OnDisabled += ReCheckTargets;
        // Completes without targets if the name is undefined, or if nothing was found and waiting
        // is off. After a successful CheckTargets the stage is complete already.
        if (!TargetName.IsDefined || !CheckTargets() && !WaitToAppear)
            Complete();
    }

    protected override void End()
    {
        if (AutoUpdate)
        {
            // Moves the handler to the present root without ever registering it twice. The event
            // subscriptions from Begin stay in place until TrueEnd.
            followed?.OnOver -= TrueEnd;
            followed = Root as TutorialBase;
            followed?.OnOver += TrueEnd;
        }
        else
            StopFollowing();
    }

    void OnAppear(DynamicTarget target) => CheckTargets();

    void TrueEnd(ITutorialStageController controller)
    {
        StopFollowing();
        FloatingGUI.Hide(controller);
    }

    void StopFollowing()
    {
        followed?.OnOver -= TrueEnd;
        followed = null;
        DynamicTarget.OnEnabled -= OnAppear;
        DynamicTarget.OnDisabled -= ReCheckTargets;
    }
}
