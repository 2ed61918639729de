namespace Tervik.SDK.Configuration;

/// <summary>A definition: something of which the game knows the properties, found by its id.</summary>
public abstract class DatabaseEntry : Asset, IChecked
{
    /// <summary>Tables by id are as long as the largest.</summary>
    const int LargestID = 1_000_000;

    [Designer(Max = LargestID)] int id = -1;
    [Designer] int ParentID = -1;
    [Designer] Sprite? icon;

    Database.Settings? settings;
    string place = "";

    public Database Owner { get; internal set; } = null!;

    public int ID { get => id; set => id = value; }
    public Sprite? Icon { get => icon; set => icon = value; }

    public DatabaseEntry? Parent
    {
        get => Owner[ParentID];
        set => ParentID = value?.ID ?? -1;
    }

    /// <summary>The settings of the nearest folder that has some, else the database's default ones.</summary>
    public Database.Settings Settings
    {
        get => settings ??= FindSettings();
        set => settings = value ?? FindSettings();
    }

    /// <summary>The hash of the category's name; -1 for none.</summary>
    public int Category => Settings.Category;

    string IChecked.Place { set => place = value; }

    /// <summary>Called once, when the database has taken in all entries.</summary>
    public virtual void Init() { }

    /// <summary>Asked only of what stands in a database.</summary>
    public virtual IEnumerable<string> FindMistakes()
    {
        if (id < 0)
            yield return $"\"{Name}\" needs an \"id\"; {Owner.MaxID + 1} is free";
        else if (Owner[id] is { } other && other != this)
            yield return $"\"{Name}\" has the same id {id} as \"{other.Name}\" in {other.place}; the one that saved towns know must keep it, and {Owner.MaxID + 1} is free for the other";
    }

    IEnumerable<string> IChecked.FindMistakes() => Owner == null ? [$"no database has \"{Name}\" among its entries"] : FindMistakes();

    public override string ToString() => $"{Name} [ #{id} ] Settings: {(Owner == null ? "Default" : Settings.Name)}";

    Database.Settings FindSettings() => Owner.GetSettings(this) ?? Owner.DefaultSettings;
}

/// <summary>A definition that knows the class of its database.</summary>
public abstract class DatabaseEntry<TDatabase> : DatabaseEntry
    where TDatabase : Database
{
    public new TDatabase Owner => (TDatabase)base.Owner;
}

/// <inheritdoc/>
public abstract class DatabaseEntry<TDatabase, TEntry> : DatabaseEntry<TDatabase>
    where TDatabase : Database
    where TEntry : DatabaseEntry
{
    public new TEntry? Parent { get => (TEntry?)base.Parent; set => base.Parent = value; }
}

/// <inheritdoc/>
public abstract class DatabaseEntry<TDatabase, TEntry, TSettings> : DatabaseEntry<TDatabase, TEntry>
    where TDatabase : Database
    where TEntry : DatabaseEntry
    where TSettings : Database.Settings
{
    public new TSettings Settings { get => (TSettings)base.Settings; set => base.Settings = value; }
}
