namespace Tervik.SDK.Tests.Players;

/// <summary>Runs of a game with a player and a purse on one device, one after the other.</summary>
public abstract class TownRun : FreshRun
{
    private protected static Purse Purse => PlayerStored<Purse>.Current;

    /// <summary>Starts the program. Its version and anything else can be set up before the player wakes.</summary>
    private protected Player Open(Action? prepare = null, int frames = 6)
    {
        new DataManager(new ItemDatabase()).OnLoad();
        prepare?.Invoke();
        var town = new SceneObject("town");
        town.Add<Clocks>();
        var player = new SceneObject("player", town.Transform).Add<Player>();
        player.AddComponent<Purse>(forceCreate: true);
        Frames(frames);
        return player;
    }

    /// <summary>Puts a saved game into a slot.</summary>
    private protected static void Store(Dictionary<string, string> profile, int slot = 0) =>
        PlayerProfileLocal.SaveToPrefs(profile, PlayerProfile.GetPassword(Player.Sole), $"data_{slot}");
}
