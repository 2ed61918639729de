namespace Tervik.Town.Finds;

/// <summary>Things of one sort that appear on the map, as many as the player has not taken yet.</summary>
public abstract class ClickerGroup
{
    /// <summary>Stands for the group in saved games. Never changes and is never used again.</summary>
    [Designer(Min = 1)] public int Index { get; private set; }
    [Designer] string name = "";

    [Designer(Names = typeof(AudioClip))] public string CollectSound { get; private set; } = "";

    /// <summary>The most that are there at once.</summary>
    [Designer(Min = 0)] public int MaxCount { get; private set; } = 10;
    [Designer] public int UnlockLevel { get; private set; } = 1;

    /// <summary>Whether only those on open land can be taken.</summary>
    [Designer] public bool NeedUnlockArea { get; private set; }

    /// <summary>The quest that has to be begun first.</summary>
    [Designer] public QuestData? QuestRequired { get; private set; }

    /// <summary>Tells a player who looks for what can only be found here that there is none.</summary>
    [Designer] public StringLocale NotFoundMessage { get; private set; } = new("");

    /// <summary>How many the player can take before they have to grow back.</summary>
    [Designer] public ExpressionCache CollectCount { get; private set; } = new("15 + L * 2");

    /// <summary>Minutes until one grows back.</summary>
    [Designer] public ExpressionCache RestoreSpeed { get; private set; } = new("2");

    /// <summary>The items that come from here.</summary>
    [Designer] public ItemData[] Gives { get; private set; } = [];

    /// <summary>How many are out.</summary>
    public int Usages { get; internal set; }

    public string Name => name != "" ? name : Autoname;

    protected virtual string Autoname => "New Group";

    public int AvailableCount => Math.Max(0, Math.Min(MaxCount, CollectCount.Value - ClickerSavedata.Current.GetClicks(this)) - Usages);
}

public abstract class ClickerGroup<T> : ClickerGroup
{
    [Designer] public List<T> Clickers { get; private set; } = [];
}

/// <summary>Entities that walk about on open land.</summary>
public sealed class EntityGroup : ClickerGroup<EntityData>
{
    protected override string Autoname => Clickers.FirstOrDefault()?.Name ?? base.Autoname;
}

/// <summary>Objects that lie about on the areas which name the group.</summary>
public sealed class PrefabGroup : ClickerGroup<ClickerObjectInfo>;
