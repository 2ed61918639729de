/*
 * Checks that coins earned on an offer wall become gems exactly once, and when the wall can be
 * opened. Begin puts the fake Wall in place of the real service, opens a game whose bundle carries
 * the key and adds the component under test. Tests then let the Wall earn coins or report its
 * balance, and compare the player's gems with what is left on the Wall.
 */
namespace Tervik.World.Tests.OfferWall;

public class OfferWallTests : Hamlet
{
    readonly Wall wall = new();

    void Begin(string key)
    {
        // Set before the component exists, so that it finds the fake from the beginning.
        OfferWallTervik.Service = wall;
        Open("",
            ("DataManager", """{ "type": "DataManager", "bundles": "BundleManager", "allAssets": ["ItemDatabase", "EntityDatabase", "PlayerExperience", "QuestDatabase", "TaskDatabase"] }"""),
            ("BundleManager", $$"""
                {
                  "type": "BundleManager", "defaultIndentifier": "town", "forcePlatform": "WIN",
                  "bundles": [{ "bundleName": "town", "platform": "WIN", "data": [{ "type": "BundleDataOfferWall", "sdkKey": "{{key}}" }] }]
                }
                """));
        new SceneObject("wall").Add<OfferWallTervik>();
        Play(3);
    }

    [Fact]
    public void Earned_coins_become_gems_once_and_are_shown_when_the_gift_is_taken()
    {
        var shown = new List<double>();
        Action<int>? take = null;
        Begin("key");
        // Keeps the answer to the dialog, so the test decides when the gift is taken.
        Messages.OnDialogRequested += (_, onResult, _, _, _, _) => take = onResult;
        Inventory.ItemUpdatedEventEnd += (_, count, _, _, _) => shown.Add(count);
        wall.Earn(25);
        Play(1);
        // A second report of the balance, as a service may send at any time. It must not turn the
        // same 25 coins into gems again.
        wall.TellBalance();
        Play(0.2);
        Assert.Equal(25, Count(Gem));
        // The gems are in the store already, but they are shown only when the dialog is answered.
        Assert.Empty(shown);
        take!(0);
        Assert.Equal([25], shown);
        Play(10);
        Assert.Equal((25, 0), (Count(Gem), wall.Balance));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Coins_that_come_while_another_town_is_tried_out_or_the_own_one_loads_wait_for_the_own_one(bool isOnTrial)
    {
        Begin("key");
        var player = Player.Current;
        // The save knows nothing of the coins. Gems given before the Load below would be lost with
        // it, while the Wall had already been emptied: 0 and 0 in place of 25 and 0.
        player.Save(forced: true);
        wall.Earn(25);
        if (isOnTrial)
        {
            player.IsOnTrial = true;
            // Long enough for several chances to fetch the coins, none of which may be used during
            // the trial.
            Play(12);
        }
        player.Load();
        Play(1);
        player.IsOnTrial = false;
        Play(10);
        Assert.Equal((25, 0), (Count(Gem), wall.Balance));
    }

    [Fact]
    public void The_wall_opens_from_a_level_on()
    {
        Begin("key");
        var button = new SceneObject("button");
        button.Add<UIOfferWallButton>();
        Assert.False(button.IsOn);
        // Sets the level directly, without experience or gifts.
        Player.Current.level = 5;
        OfferWallTervik.ShowOffers();
        Assert.True(button.IsOn);
        Assert.Equal(1, wall.Opened);
    }

    [Fact]
    public void Without_a_key_there_is_no_wall()
    {
        var messages = new List<string>();
        Begin("");
        Assert.Single(TakeErrors());
        Messages.OnMessageShowRequested += (text, _) => messages.Add(text);
        OfferWallTervik.ShowOffers();
        Assert.Single(messages);
        // The Wall itself claims to have content, so it is the missing key that keeps the offers
        // from counting as ready.
        Assert.Equal((false, 0), (OfferWallTervik.OffersCached, wall.Opened));
    }

    /// <summary>A service whose places are always full.</summary>
    sealed class Wall : IOfferWall, IOfferPlacement
    {
        public event Action? Connected;
        /// <summary>
        /// Empty accessors accept handlers and forget them, as this service neither fails to
        /// connect nor to report.
        /// </summary>
        public event Action? ConnectFailed { add { } remove { } }
        public event Action<string, int>? CurrencyEarned;
        public event Action<string, int>? BalanceReceived;
        public event Action? BalanceFailed { add { } remove { } }

        public int Balance { get; private set; }
        public int Opened { get; private set; }
        public bool IsContentReady => true;

        /// <summary>
        /// Connects at once and with whatever key, so refusing an empty one is left to the caller.
        /// </summary>
        public void Connect(string key) => Connected?.Invoke();
        /// <summary>
        /// The Wall is its own placement under any name, so Opened counts whatever is shown.
        /// </summary>
        public IOfferPlacement CreatePlacement(string name) => this;
        /// <summary>
        /// The answer arrives before this call returns, so a listener has to cope with being called
        /// in the middle of its own request.
        /// </summary>
        public void RequestBalance() => TellBalance();
        public void Spend(int amount) => Balance -= amount;
        public void SetUserLevel(int level) { }
        public void RequestContent() { }
        public void ShowContent() => Opened++;

        public void Earn(int amount)
        {
            // Raised before the event, since a listener may ask for the balance at once and has to
            // find the coins there.
            Balance += amount;
            CurrencyEarned?.Invoke("coins", amount);
        }

        /// <summary>The answer still counts what was spent a moment ago.</summary>
        public void TellBalance() => BalanceReceived?.Invoke("coins", Balance);
    }
}
