/*
 * Opens the quest window on the first active quest; one must be running.
 */
namespace Tervik.Town.Quests;

sealed class QuestWindow : Showcase
{
    public override void Open() => GUIManager.GetWindow<QuestsInterface>()!.Open(QuestManager.Current.activeQuests[0], true);
}
