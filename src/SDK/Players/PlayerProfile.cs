namespace Tervik.SDK.Players;

/// <summary>Keeps a player's saved game somewhere. Slow operations return the routine that carries them out.</summary>
public abstract class PlayerProfile
{
    /// <summary>Every saved game and everything exchanged with the servers is packed with it, so it never changes.</summary>
    const string PasswordStart = "GreenAcre-";

    public Player Player { get; private set; } = null!;

    /// <summary>Whether there was a game of which nothing can be read any more.</summary>
    public bool IsLost { get; protected set; }

    /// <summary>Whether the player's latest game can't be read, so that an older one was loaded, or what is left of it.</summary>
    public bool IsDamaged { get; protected set; }

    public static string GetPassword(string id) => PasswordStart + id + ".";

    public virtual void Init(Player player) => Player = player;

    /// <summary>Calls back with the saved game: empty when there is none, null when nobody could tell.</summary>
    public abstract Routine? Load(Action<Dictionary<string, string>?> result);

    /// <summary>The game that was loaded last has parts that can't be read. True when loading again brings another one.</summary>
    public virtual bool Reject() => false;

    /// <summary>The whole games that are kept, to be compared with the one that was loaded.</summary>
    public virtual IEnumerable<Dictionary<string, string>> Others() => [];

    public abstract Routine? Save(Dictionary<string, string> profile);

    /// <summary>The same for a game whose texts are still being made. Waits for them, unless a way of keeping it can do better.</summary>
    public virtual Routine? Save(Task<Dictionary<string, string>> profile) => Save(profile.Result);

    public abstract Routine? Delete();
}
