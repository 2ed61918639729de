namespace Tervik.Town.Friends;

/// <summary>Stands in for a social network where there is none, with an account and friends out of content. Switch it on to try out what needs one.</summary>
public sealed class LocalNetwork : Component, ISocialNetwork
{
    /// <summary>Somebody who has an account.</summary>
    public sealed class Member
    {
        [Designer] public string Id { get; private set; } = "";
        [Designer] public string Name { get; private set; } = "";
        [Designer] public Sprite? Picture { get; private set; }

        internal JsonObject ToJson() => new() { ["id"] = Id, ["name"] = Name, ["installed"] = true };
    }

    /// <summary>Keeps whether the player is logged in.</summary>
    const string Key = "network";

    [Designer] Member account = new();
    [Designer] Member[] friends = [];

    public bool IsInitialized { get; private set; }
    public bool IsLoggedIn => Preferences.GetInt(Key) == 1;
    public string? UserId => IsLoggedIn ? account.Id : null;

    /// <summary>Everything that was posted in this run, with the friend for whom it was.</summary>
    public List<(SocialPost Post, string? To)> Posts { get; } = [];

    public void Initialize(Action onComplete)
    {
        IsInitialized = true;
        onComplete();
    }

    public void ActivateApp() { }

    public void FetchAppLink(Action<string?> onAnswer) => onAnswer(null);

    public void LogIn(string[] permissions, Action<string?> onResult) =>
        Messages.ShowDialog("local_network".Localize(), answer =>
        {
            if (answer == 0)
                Remember(true);
            onResult(null);
        }, Language.Get("local_network_info", account.Name), "friends_login".Localize(), "cancel".Localize());

    public void AllowPosts(string[] permissions, Action<bool> onResult) => onResult(true);

    public void LogOut() => Remember(false);

    public void Get(string path, Action<string> onAnswer, Action<string> onError) =>
        onAnswer(JSONHelper.ToText(path.StartsWith("/me/friends") ? new JsonObject { ["data"] = new JsonArray([.. friends.Select(friend => friend.ToJson())]) } : account.ToJson()));

    public async Task<byte[]?> GetPicture(string id) =>
        Array.Find(friends, friend => friend.Id == id)?.Picture is { } picture ? PictureFile.WritePng(await picture.CutOut()) : null;

    public void SendRequest(SocialRequest request) => Messages.Show(request.Message, 2);

    public void Post(SocialPost post, string? to, Action<string?> onError)
    {
        Posts.Add((post, to));
        onError(null);
    }

    protected override void OnEnable() => SocialManager.Network = this;
    protected override void OnDisable() => SocialManager.Network = null;

    static void Remember(bool isLoggedIn)
    {
        Preferences.Set(Key, isLoggedIn ? 1 : 0);
        Preferences.Flush();
    }
}
