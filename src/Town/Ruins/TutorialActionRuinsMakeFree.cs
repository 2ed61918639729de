namespace Tervik.Town.Ruins;

/// <summary>Lets the next speed-up of the targeted ruins cost nothing.</summary>
[StageName("Behaviour/Ruins/RuinsMakeFree")]
public sealed class TutorialActionRuinsMakeFree : TutorialAction
{
    protected override void Begin()
    {
        if (GetTarget<EntityRuins>() is { } target)
            target.MakeFreeSpeedUp();
        else
            Log.Error("EntityRuins not found");
        Complete();
    }
}
