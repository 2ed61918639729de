namespace Tervik.World.Quests;

/// <summary>What the game knows of a quest: who asks for what, when, and what it is worth.</summary>
public sealed class QuestData : DatabaseEntry<QuestDatabase, QuestData>
{
    [Designer] QuestActionsOrder? order;

    /// <summary>Without another tag that of the quest's name.</summary>
    [Designer] public StringLocale Title { get; private set; } = new();

    /// <summary>Without another tag that of the quest's name with _info.</summary>
    [Designer] public StringLocale Description { get; private set; } = new();

    /// <summary>Who gives it.</summary>
    [Designer] public EntityData? GiverPrefab { get; private set; }

    /// <summary>Those that have to be done before.</summary>
    [Designer] public QuestData[] RequiredQuests { get; set; } = [];

    /// <summary>Experience without a number is as much as the next level still takes.</summary>
    [Designer] public Item[] Reward { get; set; } = [];

    /// <summary>The player's level from which it may start.</summary>
    [Designer(Min = 1)] public int Level { get; set; } = 1;

    /// <summary>Whether it always waits until the player accepts it.</summary>
    [Designer] public bool UsePending { get; set; }

    /// <summary>Whether it belongs to its level alone and is passed over on any other.</summary>
    [Designer] public bool LevelBinding { get; set; }

    /// <summary>The template of its steps; each run plays a copy.</summary>
    public QuestActionsOrder? Order
    {
        get
        {
            order?.BelongTo(this);
            return order;
        }
        set => order = value;
    }

    public List<QuestActions> Stages => Order?.Acts ?? [];

    public override void Init()
    {
        if (!Title.IsAssigned())
            Title.Tag = Name;
        if (!Description.IsAssigned())
            Description.Tag = $"{Name}_info";
    }

    public override IEnumerable<string> FindMistakes()
    {
        var mistakes = base.FindMistakes().Concat(LocalizationTable.FindGaps([Title.Tag!, Description.Tag!]));
        if (Stages.Count == 0)
            return mistakes.Append($"\"{Name}\" needs an \"order\" with \"acts\"");
        return mistakes.Concat(Stages.SelectMany(step => step.logic).Select(objective => objective.GetObjectivesCorrect()).OfType<string>().Where(mistake => mistake != ""));
    }

    public QuestActions? GetStage(int position) => Stages.Get(position);
}
