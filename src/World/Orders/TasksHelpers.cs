/*
 * Lets callers write player.Tasks() for the lookup Tasks.Get(player).
 */
namespace Tervik.SDK.Quests;

public static class TasksHelpers
{
    public static Tasks? Tasks(this Player? player) => Quests.Tasks.Get(player);
}
