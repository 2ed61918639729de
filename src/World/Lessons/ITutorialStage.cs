namespace Tervik.SDK.Tutorial;

/// <summary>What a controller asks of each of its stages.</summary>
public interface ITutorialStage
{
    bool IsComplete { get; }

    /// <summary>How much the stage demands of the player.</summary>
    int GetCost();
}
