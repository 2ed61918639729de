namespace Tervik.Town.Ruins;

/// <summary>The items of a kind that can be found, and how the kind is shown.</summary>
public sealed class ItemsPack
{
    [Designer] public RuinRewardPackTag packTag { get; private set; } = new();
    [Designer] public Sprite? groupSprite { get; private set; }

    /// <summary>Among the rewards, if it looks different there.</summary>
    [Designer] public Sprite? rewardGroupSprite { get; private set; }
    [Designer] public ItemData[] Items { get; private set; } = [];

    public Sprite? RewardIcon => rewardGroupSprite ?? groupSprite;
}
