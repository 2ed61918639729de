namespace Tervik.Town.Cloud;

/// <summary>Keeps the saved game on the profile server instead of this device.</summary>
public sealed class PlayerProfileServer : PlayerProfile
{
    /// <summary>The town that the server hasn't taken yet, perhaps because the game was closed before. It is packed as for the server.</summary>
    const string UnsentKey = "cloud_unsent";

    /// <summary>The latest upload. The next one waits for it, so that a slow one never takes the place of a newer town.</summary>
    Task uploading = Task.CompletedTask;
    Dictionary<string, string>? latest;

    public override Routine Load(Action<Dictionary<string, string>?> result) => Player.Run(Fetch(result));

    public override Routine Save(Dictionary<string, string> profile)
    {
        var (town, userID) = (new Dictionary<string, string>(profile), Player.UserId);
        latest = town;
        Preferences.Set(UnsentKey, () => PlayerProfileLocal.Encode(ServerDataTransfer.PackProfile(town, userID)));
        Preferences.Flush();
        return Player.Run((uploading = Upload(uploading, town, userID)).ToCoroutine());
    }

    public override Routine Delete()
    {
        latest = null;
        Player.DeleteFull();
        return Player.Run(ServerDataTransfer.ProfileDrop(Player.UserId).ToCoroutine());
    }

    async Task Upload(Task earlier, Dictionary<string, string> town, string userID)
    {
        await Task.WhenAny(earlier);
        if (!await ServerDataTransfer.ProfileSend(town, userID, new() { [StoreParamName.userID] = userID }) || town != latest)
            return;
        Preferences.Remove(UnsentKey);
        Preferences.Flush();
    }

    /// <summary>Waits until the server answers: without the town there is nothing to play.</summary>
    IEnumerator Fetch(Action<Dictionary<string, string>?> result)
    {
        var fetching = ServerDataTransfer.ProfileGet(Player.UserId, allowFail: false);
        yield return fetching;
        // Another device may have gone on meanwhile.
        if (ReadUnsent() is { } unsent && SecondsPlayed(unsent) >= SecondsPlayed(fetching.Result))
        {
            Save(unsent);
            result(unsent);
        }
        else
            result(fetching.Result);
    }

    Dictionary<string, string>? ReadUnsent() =>
        Preferences.GetText(UnsentKey) is { Length: > 0 } saved ? ZipFile.LoadWhole(PlayerProfileLocal.Decode(saved), GetPassword(Player.UserId)) : null;

    static long SecondsPlayed(Dictionary<string, string>? town) => ExSystemObject.Cast(town?.GetValueOrDefault("time"), 0L);
}
