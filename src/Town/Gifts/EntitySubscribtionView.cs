/*
 * Translates the state of the chest into parameters of all its animators. Listen sets what is
 * known at once, and afterwards the chest, the booster event and level-ups report changes. Ignore
 * must undo the same subscriptions, while the base class clears ShowReady.
 */
namespace Tervik.Town.Gifts;

/// <summary>Shows whose the subscriber's chest is, and whether it has something today.</summary>
public sealed class EntitySubscribtionView : EntityChestView
{
    static readonly int unlocked = NameHash.Of("Unlocked"), isSubscribe = NameHash.Of("isSubscribe"), isReward = NameHash.Of("isReward"), takeReward = NameHash.Of("takeReward");

    [Designer] Animator[] animators = [];

    protected override void Listen(EntityDaily chest)
    {
        base.Listen(chest);
        // ShowReady only turns isReward on; BeforeDrop turns it off, as ShowCollected isn't set
        // here.
        chest.ShowReady = () => Set(isReward, true);
        VIP.OnVIPBoosterActiveChanged += OnBooster;
        Player.OnLevelUp += OnLevelUp;
        // The events tell only of changes, so the present state is set by hand.
        Set(unlocked, chest.IsUnlocked);
        Set(isSubscribe, VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion));
    }

    protected override void BeforeDrop()
    {
        foreach (var animator in animators)
            animator.SetTrigger(takeReward);
        Set(isReward, false);
        // The base call begins holding back the item effects, which Drop later releases.
        base.BeforeDrop();
    }

    protected override void Ignore(EntityDaily chest)
    {
        base.Ignore(chest);
        VIP.OnVIPBoosterActiveChanged -= OnBooster;
        Player.OnLevelUp -= OnLevelUp;
    }

    void OnLevelUp(Player player) => Set(unlocked, Owner!.IsUnlocked);

    void OnBooster(VIP.BoosterType booster, bool isActive)
    {
        if (booster == VIP.BoosterType.Subscribtion)
            Set(isSubscribe, isActive);
    }

    void Set(int parameter, bool value)
    {
        foreach (var animator in animators)
            animator.SetBool(parameter, value);
    }
}
