namespace Tervik.World.Quests;

public static class QuestHelpers
{
    public static QuestManager? Quests(this Player? player) => QuestManager.Get(player);

    /// <summary>Copies of the rewards for one deed, for so many of them.</summary>
    public static Item[] Times(this IList<Item> rewards, double deeds) => Item.Process(rewards, item => item.Count = Math.Ceiling(item.Count * deeds));
}
