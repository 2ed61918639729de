/*
 * Completes a tutorial step once the targeted ruins, or the choice of an explorer in their window,
 * reach the state set in the designer. Begin looks up the ruins and completes at once if IsReached
 * holds; otherwise Listen subscribes Complete to the matching event. End takes the handlers off
 * again.
 */
namespace Tervik.Town.Ruins;

/// <summary>Waits until it stands in a certain way with the targeted ruins.</summary>
[StageName("Behaviour/Ruins/RuinsCheckStates")]
public sealed class TutorialActionRuinsCheckStates : TutorialAction
{
    public enum Mode { RewardCollected, IsResearching, RewardReady, ExecutorSelected }

    [Designer] Mode State;

    EntityRuins? target;

    static UIRuins? Window => GUIManager.GetWindow<UIRuins>();

    /// <summary>
    /// RewardCollected can't be seen as a state here, so it gives false and the step waits for the
    /// event.
    /// </summary>
    bool IsReached => State switch
    {
        Mode.IsResearching => target!.IsResearch,
        Mode.RewardReady => target!.HasReward,
        Mode.ExecutorSelected => target!.IsResearch || Window is { IsSelected: true },
        _ => false,
    };

    protected override void Begin()
    {
        target = GetTarget<EntityRuins>();
        if (target == null)
            Log.Error("EntityRuins not found");
        else if (IsReached)
            Complete();
        else
            Listen(target);
    }

    protected override void End()
    {
        if (target == null)
            return;
        // Removing a handler that was not added does nothing, so State needn't be checked.
        target.OnRewardCollected -= Complete;
        target.OnStartResearch -= Complete;
        target.OnRewardReady -= Complete;
        Window?.OnSelected -= Complete;
        target = null;
    }

    protected override string Autoname() => $"Ruins Check States: {State}";

    void Listen(EntityRuins ruins)
    {
        if (State == Mode.RewardCollected)
            ruins.OnRewardCollected += Complete;
        else if (State == Mode.RewardReady)
            ruins.OnRewardReady += Complete;
        else
            ruins.OnStartResearch += Complete;
        // A started research also fulfils this mode, so it listens to both events.
        if (State == Mode.ExecutorSelected)
            Window?.OnSelected += Complete;
    }
}
