namespace Tervik.Town.Cloud;

/// <summary>Keeps the saved game on the profile server instead of this device.</summary>
public sealed class PlayerProfileServer : PlayerProfile
{
    /// <summary>The latest upload. The next one waits for it, so that a slow one never takes the place of a newer town.</summary>
    Task uploading = Task.CompletedTask;

    public override Routine Load(Action<Dictionary<string, string>?> result) => Player.Run(Fetch(result));

    public override Routine Save(Dictionary<string, string> profile) =>
        Player.Run((uploading = Upload(uploading, new(profile), Player.UserId)).ToCoroutine());

    public override Routine Delete()
    {
        Player.DeleteFull();
        return Player.Run(ServerDataTransfer.ProfileDrop(Player.UserId).ToCoroutine());
    }

    static async Task Upload(Task earlier, Dictionary<string, string> profile, string userID)
    {
        await Task.WhenAny(earlier);
        await ServerDataTransfer.ProfileSend(profile, userID, new() { [StoreParamName.userID] = userID });
    }

    /// <summary>Waits until the server answers: without the town there is nothing to play.</summary>
    IEnumerator Fetch(Action<Dictionary<string, string>?> result)
    {
        var fetching = ServerDataTransfer.ProfileGet(Player.UserId, allowFail: false);
        yield return fetching;
        result(fetching.Result);
    }
}
