/*
 * Takes its target once at the beginning and checks it again at each OnRepaired.
 */
namespace Tervik.Town.Construction;

/// <summary>Waits until the first repairable target is repaired.</summary>
[StageName("Behaviour/EntityRepairable/OnRepaired")]
public sealed class TutorialConditionEntityRepaired : TutorialCondition
{
    EntityRepairable? target;

    /// <summary>
    /// Finish and Build in EntityRepairable clear IsRepairing before OnRepaired is raised.
    /// </summary>
    public bool CheckComplete() => target is { IsRepaired: true, IsRepairing: false };

    protected override void Begin()
    {
        // Set before the base begins, so that Holds and Subscribe find it; with no target, Holds
        // is true.
        target = GetTarget<EntityRepairable>();
        base.Begin();
    }

    protected override bool Holds() => target == null || CheckComplete();

    protected override void Subscribe() => target!.OnRepaired += OnRepaired;

    protected override void Unsubscribe() => target?.OnRepaired -= OnRepaired;

    void OnRepaired(IUnlockable unlockable) => CompleteIf(CheckComplete());
}
