/*
 * Adds two lists of quest ids to the level check of the base class. Init hooks up a handler for
 * each list that still has a gap, and a handler calls TryUnlock once its own list has none left.
 * CheckUnlocked tests level, completed quests and begun quests in that order and stops at the
 * first failure. IsUnlocked keeps a pass in isUnlocked and then skips the checks.
 */
namespace Tervik.World.Quests;

/// <summary>Opens a feature when the player has reached a level, done some quests and begun others.</summary>
public sealed class UnlockConditionQuests : UnlockConditionLevel
{
    public const string defaultCompleteTag = "quest_required";
    public const string defaultBeginTag = "quest_required";

    const float MessageTime = 1;

    /// <summary>By id.</summary>
    [Designer] public int[] QuestsComplete { get; set; } = [];

    /// <inheritdoc cref="QuestsComplete"/>
    [Designer] public int[] QuestsStarted { get; set; } = [];

    public override void Init()
    {
        base.Init();
        // Comes after base.Init, so that the false set here is what stands when Init ends. A list
        // without gaps, such as an empty one, gets no handler.
        if (FirstIncomplete() != null)
        {
            QuestManager.OnQuestComplete += OnQuestComplete;
            isUnlocked = false;
        }
        if (FirstNotStarted() != null)
        {
            QuestManager.OnQuestBegin += OnQuestBegin;
            isUnlocked = false;
        }
    }

    public override void Unsubscribe()
    {
        QuestManager.OnQuestComplete -= OnQuestComplete;
        QuestManager.OnQuestBegin -= OnQuestBegin;
        base.Unsubscribe();
    }

    /// <summary>Tells the player why not, with a text of the caller's own.</summary>
    public bool IsUnlocked(bool showLockMessage, string? questCompleteTag, string? questBeginTag) =>
        isUnlocked = isUnlocked || CheckUnlocked(showLockMessage, questCompleteTag, questBeginTag);

    public bool CheckUnlocked(bool showLockMessage, string? questCompleteTag, string? questBeginTag)
    {
        if (!base.CheckUnlocked(showLockMessage))
            return false;
        // The begun quests are looked at only when no completed one is missing, so the player
        // hears of one quest at a time, with the tag that fits its list.
        var (missing, tag) = FirstIncomplete() is { } incomplete ? (incomplete, questCompleteTag) : (FirstNotStarted(), questBeginTag);
        if (missing is not { } id)
            return true;
        if (showLockMessage)
            Messages.Show(Language.Get(string.IsNullOrEmpty(tag) ? defaultCompleteTag : tag, QuestDatabase.Instance?[id]?.Title.Text), MessageTime);
        return false;
    }

    protected override bool CheckUnlocked(bool showLockMessage) => CheckUnlocked(showLockMessage, null, null);

    void OnQuestBegin(QuestActionsOrder order, bool isNew)
    {
        if (!isNew || FirstNotStarted() != null)
            return;
        // Unhooked before TryUnlock, so that a quest begun in the course of unlocking doesn't come
        // back here.
        QuestManager.OnQuestBegin -= OnQuestBegin;
        TryUnlock();
    }

    void OnQuestComplete(QuestActionsOrder order)
    {
        if (FirstIncomplete() != null)
            return;
        QuestManager.OnQuestComplete -= OnQuestComplete;
        TryUnlock();
    }

    int? FirstIncomplete() => First(QuestsComplete, (quests, quest) => !quests.IsComplete(quest));

    int? FirstNotStarted() => First(QuestsStarted, (quests, quest) => !quests.IsPlayingOrComplete(quest));

    /// <summary>
    /// Gives the first id in list order that fails the test. Null means that none is missing, which
    /// keeps an id of 0 distinct from "nothing found".
    /// </summary>
    int? First(int[] ids, Func<QuestManager, QuestData?, bool> isMissing)
    {
        foreach (var id in ids)
            if (isMissing(Owner.Quests()!, QuestDatabase.Instance?[id]))
                return id;
        return null;
    }
}
