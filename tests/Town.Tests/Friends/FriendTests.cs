/*
 * Checks what the friends window does with answers that come late, against a network that speaks
 * when a test tells it to. The constructor puts that network in place before it opens the window,
 * so the cards show its two friends. A test clicks a card, lets the network answer, and reads from
 * its list of visits whether one followed. One test leaves the window aside and loads hosts
 * directly, to see which name and level are shown for them.
 */
namespace Tervik.Town.Tests.Friends;

public class FriendTests : TownRun
{
    readonly Network network = new();

    public FriendTests()
    {
        Enter();
        FriendsNetwork.Current = network;
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Player.Current.level = Player.FBLevel;
        UIFriendsInterface.Show();
        Play(1);
    }

    [Fact]
    public void The_player_visits_whoever_has_answered_and_nobody_who_has_not()
    {
        Click("Anna");
        Assert.Empty(network.Visited);
        network.Answer("Anna", FriendStatus.Available);
        Assert.Equal(["Anna"], network.Visited);
    }

    [Fact]
    public void An_answer_that_comes_when_the_window_is_closed_leads_nowhere()
    {
        Click("Boris");
        Press(Key.Escape);
        network.Answer("Boris", FriendStatus.Available);
        Assert.Empty(network.Visited);
    }

    [Fact]
    public void Whoever_answers_is_visited_even_if_his_card_shows_somebody_else_by_now()
    {
        Click("Anna");
        // The two friends change places, so the card that showed Anna now shows Boris. The answer
        // is still raised by the Friend object named Anna, and the visit must follow that object
        // and not the card.
        network.Turn();
        Play(0.5);
        network.Answer("Anna", FriendStatus.Available);
        Assert.Equal(["Anna"], network.Visited);
    }

    [Fact]
    public void A_stranger_is_not_taken_for_the_friend_who_was_visited_before()
    {
        Visit("Anna", level: 3);
        // The save says level 3, but the 7 of the friend list wins for a known id. The stranger
        // matches no friend, so the 30 of his own save is shown.
        Assert.Equal(["Anna", "7"], TextsInSight("Host"));
        Visit("stranger", level: 30);
        Assert.Equal([Player.Active.SceneObject.Name, "30"], TextsInSight("Host"));

        void Visit(string id, int level)
        {
            var host = Player.Create();
            host.UserId = id;
            host.Load(new() { ["lvl"] = $"{level}" });
            Play(2);
        }
    }

    sealed class Friend(string name) : IFriend
    {
        public event Action<IFriend, FriendStatus>? OnServerResponse;

        public string Id => name;
        public string Name => name;
        public int Level => 7;
        public FriendStatus Status { get; private set; }
        public long LastLoadTime { get; set; }
        public bool HasGift => true;

        public void Answer(FriendStatus status)
        {
            // Status is set before the event is raised, so a handler that reads the property sees
            // the same answer as its argument.
            Status = status;
            OnServerResponse?.Invoke(this, status);
        }
    }

    internal sealed class Network : IFriendsNetwork
    {
        readonly Friend[] friends = [new("Anna"), new("Boris")];

        /// <summary>The friends come in another order.</summary>
        public void Turn()
        {
            // This reverses in place, and Friends hands out the same array, so the new order is
            // there before the event tells of it.
            Array.Reverse(friends);
            OnFriendsLoaded?.Invoke();
        }

        public event Action? OnFriendsLoaded;

        public List<string> Visited { get; } = [];
        public bool CanLogIn => true;
        public bool IsLoggedIn => true;
        public string Id => "me";
        public string? DeepLink { get; init; }
        public IReadOnlyList<IFriend> Friends => friends;

        public void Answer(string name, FriendStatus status) => Array.Find(friends, friend => friend.Name == name)!.Answer(status);
        public void LogIn(Action onSuccess) => onSuccess();
        public void PostLevelUp(int level) { }
        public void OpenCommunity() { }
        public void Invite() { }
        public void ReloadFriends() => OnFriendsLoaded?.Invoke();
        public void LoadPicture(IFriend friend, Action<Sprite> onLoaded) { }
        public void CheckProfile(IFriend friend, Action<bool> onAnswer) => onAnswer(true);
        public void RequestTown(IFriend friend) { }
        public void Visit(IFriend friend) => Visited.Add(friend.Name);
    }
}
