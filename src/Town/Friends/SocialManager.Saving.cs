namespace Tervik.Town.Friends;

partial class SocialManager
{
    /// <summary>The friends are saved during visits too.</summary>
    public override bool CanSave() => true;

    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["friends"] = new JsonArray([.. friends.Select(friend => friend.Serialize())]) };
        if (player != null)
            data["pl"] = player.Serialize();
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        if (!Player.IsCurrent())
            return;
        var known = friends.ToLookup(friend => friend.Id);
        friends.Clear();
        Load(data.Get<JsonArray>("friends") ?? []);
        foreach (var friend in friends)
            friend.Photo ??= known[friend.Id].FirstOrDefault()?.Photo;
        // The account of a game that was only looked at goes with it.
        player = data.Get<JsonObject>("pl") is { } account ? new(account) : null;
    }
}
