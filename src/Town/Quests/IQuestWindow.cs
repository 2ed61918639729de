namespace Tervik.Town.Quests;

/// <summary>A window that shows a running quest.</summary>
public interface IQuestWindow
{
    /// <param name="skip">Whether the player can take the reward there.</param>
    void Open(QuestActionsOrder? order, bool skip);
}
