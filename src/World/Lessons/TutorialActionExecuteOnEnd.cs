namespace Tervik.SDK.Tutorial;

/// <summary>Starts a tutorial when the present script ends, even halfway, so that what it changed for a while can be put right.</summary>
[StageName("Misc/ExecuteOnEnd")]
public sealed class TutorialActionExecuteOnEnd : TutorialAction
{
    static TutorialActionExecuteOnEnd() => Statics.OnReset(Registered.Clear);

    /// <summary>What starts when a script stops.</summary>
    public static Dictionary<ITutorialStageController, Tutorial?> Registered { get; } = [];

    [Designer] public Tutorial? Actions { get; set; }

    protected override void Begin()
    {
        Root.OnStopEvent -= ExecuteOnStop;
        Root.OnStopEvent += ExecuteOnStop;
        Registered[Root] = Actions;
        Complete();
    }

    static void ExecuteOnStop(ITutorialStageController controller)
    {
        controller.OnStopEvent -= ExecuteOnStop;
        if (Registered.Remove(controller, out var tutorial))
            tutorial?.Begin();
    }
}
