namespace Tervik.World.Quests;

public static class QuestHelpers
{
    public static QuestManager? Quests(this Player? player) => QuestManager.Get(player);
}
