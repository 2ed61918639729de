namespace Tervik.SDK.Tutorial;

/// <summary>What plays stages: a sequence, or a branch within one.</summary>
public interface ITutorialStageController
{
    event Action<ITutorialStageController>? OnStartEvent;
    event Action<ITutorialStageController>? OnStopEvent;

    /// <summary>A weak sequence stands aside: it holds back no saves.</summary>
    bool IsWeak { get; set; }

    /// <summary>The sequence at the top.</summary>
    ITutorialStageController Root { get; }

    /// <summary>Owns what the stages take from the player and give back; it ends with this object.</summary>
    object TargetsKey { get; }

    /// <summary>What the stages act on or point at.</summary>
    List<EntityBase> Targets { get; }
    List<SceneObject> UITargets { get; }

    /// <summary>Kept for the stages; nobody else looks at them.</summary>
    List<Func<bool>> Conditions { get; }

    /// <summary>The stage being played, or null.</summary>
    TutorialStage? currentStage { get; }

    /// <summary>Makes this the owner of its stages, down through all branches, and drops those that are gone.</summary>
    void RefreshLinks();

    List<ITutorialStage> GetStages();

    /// <summary>Jumps to one of the stages.</summary>
    void StateChange(TutorialStage? stage);

    /// <summary>Moves on if the present stage is done.</summary>
    void TryContinue();

    int GetCost();
}
