using System.Globalization;

namespace Tervik.Town.Friends;

partial class SocialManager
{
    /// <summary>A fetch that takes longer than these game seconds no longer holds up the next one.</summary>
    const long Patience = 14;

    /// <summary>What the game itself keeps in the preferences, where the friends who have a town stand by their ids.</summary>
    static readonly HashSet<string> ownKeys = ["Language", "fps", "stat", "cdt_global", "SFX", "Music", "byed", "marlo2", "cloud_hold", "cloud_unsent", "cloud_owner", "network"];

    static readonly List<SocialData> friends = [];

    /// <summary>Whether the neighbour who came with the game is among the friends.</summary>
    [Designer] bool addBot;
    [Designer] string botName = "bot_friend";

    Routine? fetching;

    /// <summary>Raised with <see cref="OnFriendsLoaded"/>.</summary>
    Action? friendsShown;

    public static event Action<IReadOnlyList<SocialData>>? OnFriendsLoaded;

    public static IReadOnlyList<SocialData> Friends => friends;

    /// <summary>Asks the network who of the player's friends plays too.</summary>
    public static void GetFriends()
    {
        if (socialLoggedIn)
            network!.Get("/me/friends?limit=500&fields=installed,id,birthday,name,gender", answer =>
            {
                if ((JSONHelper.Parse(answer) as JsonObject).Get<JsonArray>("data") is { } data)
                    Load(data);
                OnFriendsLoaded?.Invoke(friends);
                Current.friendsShown?.Invoke();
            }, error =>
            {
                Log.Warning($"Friends load error: {error}");
                SocialLogout();
            });
    }

    /// <summary>Adds accounts to the friends, or what is new of those who are there. An id becomes the name of a file and of a preference, so it must be harmless.</summary>
    public static void Load(JsonArray data)
    {
        foreach (var account in data.OfType<JsonObject>())
        {
            var id = SocialData.IdIn(account) ?? account.Get("uid", "");
            if (id == "")
                continue;
            if (!Files.IsPlainName(id) || ownKeys.Contains(id) || id.StartsWith("data_"))
                Log.Warning($"Nobody can be called \"{id}\", so this friend is left out.");
            else if (friends.Find(friend => friend.Id == id) is { } known)
                known.Parse(account);
            else
            {
                friends.Add(new(account, id));
                // Earlier versions kept the whole town.
                if (Preferences.GetText(id).Length > 1)
                    Preferences.Set(id, 1);
            }
        }
        AddBot();
    }

    public static void AddBot()
    {
        if (Current is { addBot: true } own && !friends.Exists(friend => IsBot(friend.Id)))
            friends.Insert(0, new(new() { ["level"] = ShippedTown.Find(own.botName)?.Level ?? 25 }, own.botName));
    }

    public static bool IsBot(string id) => id == Current?.botName;

    /// <summary>Has a friend's town fetched from the profile server when his turn comes.</summary>
    public static void DownLoadProfile(SocialData friend)
    {
        if (friend.Status == FriendStatus.Unavailable)
            friend.LastLoadTime = SocialData.Requested;
        Current.CheckLoad();
    }

    /// <summary>Begins the next fetch, unless one is under way.</summary>
    public void CheckLoad()
    {
        if (friends.Exists(friend => friend.IsLoading && Clocks.time - friend.LastLoadTime <= Patience))
            return;
        if (friends.FindLast(friend => friend.IsLoading || friend.LastLoadTime < 0) is { } next)
        {
            fetching?.Stop();
            // During a visit this component rests.
            fetching = Delay.Coroutine(Fetch(next));
        }
    }

    IEnumerator Fetch(SocialData friend)
    {
        (friend.IsLoading, friend.LastLoadTime) = (true, Clocks.time);
        var loading = ServerDataTransfer.ProfileGet(friend.Id, allowFail: true);
        yield return loading;
        if (loading is { IsCompletedSuccessfully: true, Result: { Count: > 0 } town })
        {
            friend.Level = int.TryParse(town.GetValueOrDefault("lvl"), CultureInfo.InvariantCulture, out var level) ? level : friend.Level;
            // The town itself is fetched anew for each visit.
            Preferences.Set(friend.Id, 1);
        }
        friend.IsLoading = false;
        friend.Answer();
        fetching = null;
        CheckLoad();
    }
}
