namespace Tervik.SDK.Tutorial;

/// <summary>A stage that waits for something to happen in the game.</summary>
public abstract class TutorialCondition : TutorialStage
{
    public override int GetCost() => 1;
}
