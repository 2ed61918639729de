namespace Tervik.Town.Cloud;

/// <summary>Keeps the saved game on the profile server instead of this device.</summary>
public sealed class PlayerProfileServer : PlayerProfile
{
    public override Routine Load(Action<Dictionary<string, string>?> result) => Player.Run(Fetch(result));

    public override Routine Save(Dictionary<string, string> profile) =>
        Player.Run(ServerDataTransfer.ProfileSend(new Dictionary<string, string>(profile), Player.UserId, new() { [StoreParamName.userID] = Player.UserId }).ToCoroutine());

    public override Routine Delete()
    {
        Player.DeleteFull();
        return Player.Run(ServerDataTransfer.ProfileDrop(Player.UserId).ToCoroutine());
    }

    /// <summary>Waits until the server answers: without the town there is nothing to play.</summary>
    IEnumerator Fetch(Action<Dictionary<string, string>?> result)
    {
        var fetching = ServerDataTransfer.ProfileGet(Player.UserId, allowFail: false);
        yield return fetching;
        result(fetching.Result);
    }
}
