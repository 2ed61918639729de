namespace Tervik.SDK.Quests;

/// <summary>Somebody who holds orders, such as the board or a visitor.</summary>
public interface ITaskUser
{
    TaskData? GetTaskGenerator();

    /// <summary>Null for whoever has none.</summary>
    List<QuestInfo>? GetTasks();
}
