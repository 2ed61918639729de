namespace Tervik.SDK.Tutorial;

/// <summary>Runs something that code has put into a script.</summary>
public sealed class TutorialActionExecute : TutorialAction
{
    public Action? Action { get; set; }

    protected override void Begin()
    {
        Action.Execute();
        Complete();
    }
}
