using System.Globalization;

namespace Tervik.Town.Friends;

partial class SocialManager
{
    /// <summary>An account of the social network, the player's own or a friend's.</summary>
    public sealed class SocialData : IFriend
    {
        /// <summary>Stands in <see cref="LastLoadTime"/> until the turn of this friend comes.</summary>
        internal const long Requested = -1;

        /// <summary>Game seconds after which a friend's town has surely changed.</summary>
        const long Freshness = 86400;

        internal SocialData(JsonObject? data, string id = "")
        {
            Parse(data);
            Id = id != "" ? id : IdIn(data) ?? "";
        }

        public event Action<IFriend, FriendStatus>? OnServerResponse;

        public string Id { get; }
        public string Name { get => IsBot(Id) ? "neighbour_name".Localize() : field; private set; } = "";
        public int Level { get; internal set; }
        public long LastLoadTime { get; set; }

        /// <summary>Whether the friend's town is being fetched.</summary>
        public bool IsLoading { get; internal set; }

        /// <summary>Null until somebody wanted to see it.</summary>
        public Sprite? Photo { get; internal set; }

        public bool HasGift => FriendReward.Instance?.CanCollectReward(Id) == true;

        /// <summary>A neighbour who came with the game is always at home.</summary>
        public FriendStatus Status =>
            IsLoading ? FriendStatus.WaitingForResponse
            : ShippedTown.Find(Id) != null ? FriendStatus.Available
            : LastLoadTime >= 1 && Clocks.time - LastLoadTime > Freshness || !Preferences.Has(Id) ? FriendStatus.Unavailable
            : FriendStatus.Available;

        internal string PhotoPath => Path.Combine(PictureFolder, Id + ".png");

        /// <summary>Forgets the picture. Whoever shows it keeps it.</summary>
        public void ReleasePhotoReference() => Photo = null;

        internal static string? IdIn(JsonObject? data) => data.Get<string>("id") ?? data.Get<string>("\"id");

        internal void Parse(JsonObject? data)
        {
            if ((data.Get<string>("name") ?? data.Get<string>("first_name")) is { } name)
                Name = Decode(name.Trim());
            Level = data.Get("level", Level);
            LastLoadTime = data.Get("lt", LastLoadTime);
        }

        internal JsonObject Serialize()
        {
            var data = new JsonObject { ["id"] = Id, ["name"] = Name };
            if (LastLoadTime >= 1 && Clocks.time - LastLoadTime < Freshness && !IsLoading)
                data["lt"] = LastLoadTime.ToString(CultureInfo.InvariantCulture);
            if (Level > 0)
                data["level"] = Level;
            return data;
        }

        internal void Answer() => OnServerResponse?.Invoke(this, Status);

        /// <summary>Some answers hold letters as their numbers, with or without the backslashes.</summary>
        static string Decode(string name) =>
            name.Contains("u0") ? StringUtils.UnicodeToCharacter(name.Replace("\\", "").Replace(" ", "u0020").Replace("u0", "\\u0")) : name;
    }
}
