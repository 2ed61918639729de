using System.Globalization;

namespace Tervik.Town.Cloud;

/// <summary>Speaks with the profile server, which keeps copies of the players' towns. Packing and unpacking happen in the background.</summary>
public static class ServerDataTransfer
{
    /// <summary>Seconds for an answer, for a town that somebody waits for, and until it is asked for again.</summary>
    const float Patience = 20, FilePatience = 10, RetryPause = 2;

    /// <summary>The signed fields of a request, in their order. Adds the player's level to the parameters if it is missing.</summary>
    public static OrderedDictionary<string, string> MakeRequest(ServerModeName mode, MessageArgs parameters)
    {
        parameters.TryAdd(StoreParamName.Level, Player.Current.level.ToString(CultureInfo.InvariantCulture));
        var signed = mode + string.Concat(parameters.OrderBy(parameter => parameter.Key).Select(parameter => parameter.Value));
        var fields = new OrderedDictionary<string, string>();
        foreach (var (name, value) in parameters)
            if (value != null)
                fields.Add($"{name}", value);
        fields.Add("mode", $"{mode}");
        fields.Add("code", StringUtils.Md5Sum(signed, ServerProfilesConfig.Salt + ServerConfig.Sole));
        return fields;
    }

    /// <summary>Sends a request about a player. Without a server the answer, an error, is there at once.</summary>
    public static Task<HttpAnswer> Ask(ServerModeName mode, string userID, CancellationToken end = default) =>
        Post(new FormUrlEncodedContent(MakeRequest(mode, new() { [StoreParamName.userID] = userID })), end: end);

    /// <summary>Uploads a town; false when nobody has taken it.</summary>
    public static async Task<bool> ProfileSend(IReadOnlyDictionary<string, string> profileData, string userID, MessageArgs parameters, CancellationToken end = default)
    {
        if (ServerProfilesConfig.ProfileURL == "")
            return false;
        var form = new MultipartFormDataContent();
        foreach (var (name, value) in MakeRequest(ServerModeName.SAVE, parameters))
            form.Add(new StringContent(value), name);
        form.Add(new ByteArrayContent(await Task.Run(() => PackProfile(profileData, userID), end)), "file", "profile.zip");
        return (await Post(form, end: end)).IsOk;
    }

    /// <summary>Fetches a town: empty when the player has none there, null when there was no answer or not the whole town.</summary>
    /// <param name="allowFail">Otherwise it asks until there is an answer.</param>
    public static async Task<Dictionary<string, string>?> ProfileGet(string userID, bool allowFail, CancellationToken end = default)
    {
        while (true)
        {
            var profile = ShippedTown.Find(userID)?.ToProfile() ?? await Fetch(userID, end);
            if (profile != null || allowFail)
                return profile;
            await Task.Delay(TimeSpan.FromSeconds(RetryPause), end);
        }
    }

    /// <summary>Whatever the server tells about a player's town; empty when it knows none.</summary>
    public static async Task<string> ProfileAskURI(string userID) =>
        ShippedTown.Find(userID) != null ? userID : await Ask(ServerModeName.PROFILE, userID) is { IsOk: true } answer ? answer.Text : "";

    /// <summary>Has the server forget a player, and ends the game, which must not save him again on its way out.</summary>
    public static async Task ProfileDrop(string userId)
    {
        Player.CanSave += Forget;
        if (await Ask(ServerModeName.DROP, userId) is { IsOk: false } answer)
            Log.Warning($"The profile server didn't drop the profile: {answer.Error}");
        App.Quit();
    }

    public static byte[] PackProfile(IReadOnlyDictionary<string, string> profileData, string userId) =>
        ZipFile.Save(profileData, PlayerProfile.GetPassword(userId));

    static string Forget(ref bool canSave)
    {
        canSave = false;
        return "ProfileDropped";
    }

    static async Task<Dictionary<string, string>?> Fetch(string userID, CancellationToken end)
    {
        var form = new FormUrlEncodedContent(MakeRequest(ServerModeName.FILE, new() { [StoreParamName.userID] = userID }));
        // So that no cache on the way answers.
        var answer = await Post(form, FormattableString.Invariant($"?rid={Chance.Value}"), FilePatience, end);
        return !answer.IsOk ? null : answer.Body switch
        {
            [(byte)'-'] => [],
            [(byte)'+'] => null,
            var town => await Task.Run(() => ZipFile.LoadWhole(town, PlayerProfile.GetPassword(userID)), end),
        };
    }

    static Task<HttpAnswer> Post(HttpContent form, string suffix = "", float patience = Patience, CancellationToken end = default) =>
        ServerProfilesConfig.ProfileURL is { Length: > 0 } url
            ? Http.Post(url + suffix, form, patience, end)
            : Task.FromResult(new HttpAnswer(0, [], "There is no profile server."));
}
