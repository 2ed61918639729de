namespace Tervik.SDK;

/// <summary>
/// The part of a player's state that one subsystem keeps. Each class names itself with two static texts:
/// NameShort, the key of its section in the saved game, and NameFull, the name of its object.
/// </summary>
public abstract class PlayerStoredBase : Component, ISerializable<JsonObject?>
{
    Player? player;

    /// <summary>The player above this component.</summary>
    public Player Player => player ??= GetInParents<Player>(withInactive: true)!;

    public virtual string GetNameShort() => NameOf(GetType(), "NameShort");
    public virtual string GetNameFull() => NameOf(GetType(), "NameFull");

    /// <summary>Whether a save writes this component anew. Otherwise its section stays as it is.</summary>
    public virtual bool CanSave() => Player == Player.Active;

    /// <summary>Whether there may be nothing to save. The section is empty then, but it is there.</summary>
    public virtual bool CanBeEmpty => false;

    /// <summary>The player comes back from a friend's town.</summary>
    public virtual void OnActivated() { }

    /// <summary>The player leaves for a friend's town.</summary>
    public virtual void OnDeactivated() { }

    /// <summary>The section to save; null for nothing.</summary>
    public abstract JsonObject? Serialize();

    /// <summary>Runs for every component before the first <see cref="Deserialize"/>.</summary>
    public virtual void BeforeDeserialize(JsonObject? data) { }

    /// <summary>Restores the state from its section, or begins anew when there is none.</summary>
    public abstract void Deserialize(JsonObject? data);

    /// <summary>A self-test after loading, while the game's maker watches this device. True when there is a problem.</summary>
    public virtual bool LaunchPadTest()
    {
        Log.Info($"{GetNameFull()} have no any test.");
        return true;
    }

    internal static string NameOf(Type type, string field) => ExType.GetStaticFieldValue<string>(type, field)!;
}
