namespace Tervik.SDK.Tutorial;

/// <summary>A stage that does something and completes itself.</summary>
public abstract class TutorialAction : TutorialStage
{
    public override int GetCost() => 0;
}
