namespace Tervik.Town.Cloud;

/// <summary>Keeps the saved game on the profile server instead of this device.</summary>
public sealed class PlayerProfileServer : PlayerProfile
{
    /// <summary>The town that the server hasn't taken yet, perhaps because the game was closed before. It is packed as for the server.</summary>
    const string UnsentKey = "cloud_unsent";

    /// <summary>By whose id the town was kept last. A run begins before its player has logged in.</summary>
    const string OwnerKey = "cloud_owner";

    /// <summary>The latest upload. The next one waits for it, so that a slow one never takes the place of a newer town.</summary>
    Task uploading = Task.CompletedTask;
    Dictionary<string, string>? latest;

    string LastOwner => Preferences.GetText(OwnerKey, Player.UserId);

    public override Routine Load(Action<Dictionary<string, string>?> result) => Player.Run(Fetch(result));

    public override Routine Save(Dictionary<string, string> profile)
    {
        var (town, userID) = (new Dictionary<string, string>(profile), FindOwner());
        latest = town;
        Preferences.Set(OwnerKey, userID);
        Preferences.Set(UnsentKey, () => PlayerProfileLocal.Encode(ServerDataTransfer.PackProfile(town, userID)));
        Preferences.Flush();
        return Player.Run((uploading = Upload(uploading, town, userID)).ToCoroutine());
    }

    public override Routine Delete()
    {
        latest = null;
        var userID = FindOwner();
        Player.DeleteFull();
        return Player.Run(ServerDataTransfer.ProfileDrop(userID).ToCoroutine());
    }

    /// <summary>The device has this account's town now, which must not be saved over that of the account before.</summary>
    internal static void HandOver(string userID) => Preferences.Set(OwnerKey, userID);

    /// <summary>An account gets this device's town only when the player has chosen between it and that of the account.</summary>
    string FindOwner() =>
        Player.UserId is var id && id != Player.IMEI && !ProfileUploader.IsHeld(id) ? id : Preferences.GetText(OwnerKey, NativeTools.IMEI);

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
        var fetching = ServerDataTransfer.ProfileGet(LastOwner, allowFail: false);
        yield return fetching;
        // Whoever comes home from a friend has gone on there until now.
        Player.Save(forced: true);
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
        Preferences.GetText(UnsentKey) is { Length: > 0 } saved ? ZipFile.LoadWhole(PlayerProfileLocal.Decode(saved), GetPassword(LastOwner)) : null;

    static long SecondsPlayed(Dictionary<string, string>? town) => ExSystemObject.Cast(town?.GetValueOrDefault("time"), 0L);
}
