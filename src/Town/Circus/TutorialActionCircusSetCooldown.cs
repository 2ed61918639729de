namespace Tervik.Town.Circus;

/// <summary>Has the circus come back on the same day.</summary>
[StageName("Behaviour/EntityCircus/SetCooldown")]
public sealed class TutorialActionCircusSetCooldown : TutorialAction
{
    [Designer] int Seconds = 60;

    protected override void Begin()
    {
        if (GetTarget<EntityCircus>() is { } circus)
            circus.NextAvailable = Clocks.time + Seconds;
        else
            Log.Error("No Circus selected");
        Complete();
    }
}
