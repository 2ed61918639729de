namespace Tervik.Town.Construction;

/// <summary>Waits until the first repairable target is repaired.</summary>
[StageName("Behaviour/EntityRepairable/OnRepaired")]
public sealed class TutorialConditionEntityRepaired : TutorialCondition
{
    EntityRepairable? target;

    public bool CheckComplete() => target is { IsRepaired: true, IsRepairing: false };

    protected override void Begin()
    {
        target = GetTarget<EntityRepairable>();
        if (target == null || CheckComplete())
            Complete();
        else
            target.OnRepaired += OnRepaired;
    }

    protected override void End() => target?.OnRepaired -= OnRepaired;

    void OnRepaired(IUnlockable unlockable)
    {
        if (CheckComplete())
            Complete();
    }
}
