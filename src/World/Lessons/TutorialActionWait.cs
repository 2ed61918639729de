/*
 * Completes after a set time, and can take the owner's targets away until the stage ends. Begin
 * saves and clears them and starts the timer; End stops the timer and gives them back.
 */
using System.Globalization;

namespace Tervik.SDK.Tutorial;

/// <summary>Lets some time pass, perhaps with nothing for the player to tap.</summary>
[StageName("Misc/Wait")]
public sealed class TutorialActionWait : TutorialAction
{
    /// <summary>
    /// Null means that nothing was taken away, so End has nothing to restore.
    /// </summary>
    List<EntityBase>? savedTargets;
    List<SceneObject> savedUITargets = [];

    /// <summary>At 0 only until the next frame.</summary>
    [Designer] public float Seconds { get; set; } = 1;

    /// <summary>Whether the targets can't be used meanwhile.</summary>
    [Designer] public bool TemporaryRemoveTargets { get; set; }

    protected override void Begin()
    {
        if (TemporaryRemoveTargets)
        {
            (savedTargets, savedUITargets) = ([.. Owner.Targets], [.. Owner.UITargets]);
            Owner.Targets.Clear();
            Owner.UITargets.Clear();
            GameCamera.UpdateRestrictions(TargetsKey);
        }
        Run(ExCoroutine.Caller(Complete, Seconds));
    }

    protected override void End()
    {
        // The stage may be left early, as by a jump; a timer still running would then call
        // Complete too late.
        StopRoutines();
        if (savedTargets == null)
            return;
        // Appends, so targets added during the wait are kept.
        Owner.Targets.AddRange(savedTargets);
        Owner.UITargets.AddRange(savedUITargets);
        // Keeps a second End from adding the same targets again.
        savedTargets = null;
        GameCamera.UpdateRestrictions(TargetsKey);
    }

    protected override string Autoname() =>
        base.Autoname() + (Seconds > 0 ? $" for {Seconds.ToString(CultureInfo.InvariantCulture)} seconds" : " for update");
}
