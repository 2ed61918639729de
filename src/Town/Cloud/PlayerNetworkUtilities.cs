namespace Tervik.Town.Cloud;

public static class PlayerNetworkUtilities
{
    /// <summary>Fetches somebody's town and loads it into a player. The result tells whether there was one and nothing went wrong.</summary>
    public static ExCoroutine.Coroutine<bool> LoadWebProfile(Player player, string userID, bool loadDefaultOnError) =>
        player.StartCoroutine<bool>(FetchAndLoad(player, userID, loadDefaultOnError));

    static IEnumerator FetchAndLoad(Player player, string userID, bool loadDefaultOnError)
    {
        // The own player's id follows his logins, also when he changes the account before he looks at its town.
        if (!player.IsCurrent())
            player.UserId = userID;
        var fetching = ServerDataTransfer.ProfileGet(userID, allowFail: true);
        yield return fetching;
        if (fetching.Result is not { Count: > 0 } && !loadDefaultOnError)
            yield break;
        // Whoever went on in a window of his own town would pay there, and find nothing of it when he comes home.
        GUIManager.CloseAllWindows(forced: true);
        yield return player.Load(fetching.Result);
        yield return player.Loaded;
    }
}
