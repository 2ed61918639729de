namespace Tervik.SDK;

/// <summary>Base of the unlock conditions that look at a player's state.</summary>
public class UnlockConditionPlayer : UnlockCondition
{
    public Player? Owner { get; private set; }

    /// <summary>Starts the condition for a player and tells whether it is passed.</summary>
    public bool Init(Player player)
    {
        Owner = player;
        Init();
        return isUnlocked;
    }

    public override void Init()
    {
        Owner ??= Player.Current;
        base.Init();
    }

    public override void Unsubscribe() => Owner = null;

    protected override bool CheckUnlocked(bool showLockMessage) => true;
}
