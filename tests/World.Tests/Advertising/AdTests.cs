/*
 * Runs rewarded videos, interstitials and banners against a mediation service that records what it
 * is asked to show. Begin opens the game with its ad settings and gathers the callbacks in one
 * list, told, so that their order can be checked too. Watch asks for a video and then sends the
 * events that the player would cause. Play lets the game run for a while, and Clock.Advance skips
 * minutes or days.
 */
namespace Tervik.World.Tests.Advertising;

public class AdTests : Hamlet
{
    /// <summary>
    /// A JSON fragment that Begin pastes into the BundleDataAds object. Only dear has an
    /// expectedCPM, and it has to be chosen before cheap.
    /// </summary>
    const string Places = """
        "videoAdPlacements": [
          { "wrapperType": "MediationVideosTervik", "companyID": "us", "placementID": "cheap" },
          { "wrapperType": "MediationVideosTervik", "companyID": "us", "placementID": "dear", "expectedCPM": 2 }
        ],
        "interstitialAdPlacements": [{ "wrapperType": "MediationInterstitialsTervik", "companyID": "us", "placementID": "full" }],
        "bannerAdPlacements": [{ "wrapperType": "MediationBanners", "companyID": "us", "placementID": "strip" }]
        """;

    readonly FakeMediation service = new();
    readonly List<string> told = [];

    /// <summary>Starts the game with a pool of 3 videos that regains one every 10 minutes, and 2 videos a day for the wheel.</summary>
    void Begin(string places = Places, string cooldown = "600", string pool = """ "poolSizeExp": "3" """)
    {
        Open("",
            ("DataManager", """{ "type": "DataManager", "bundles": "BundleManager", "allAssets": ["ItemDatabase", "EntityDatabase", "PlayerExperience", "QuestDatabase", "TaskDatabase"] }"""),
            ("BundleManager", $$"""
                {
                  "type": "BundleManager", "defaultIndentifier": "town", "forcePlatform": "WIN",
                  "bundles": [{ "bundleName": "town", "platform": "WIN", "data": [{ "type": "BundleDataAds", {{places}} }] }]
                }
                """),
            ("ads", $$"""
                {
                  "type": "Template",
                  "components": [
                    { "type": "AdsTervik", {{pool}}, "cooldownTimeExp": "{{cooldown}}", "tagSettings": [{ "tag": "wheel", "showsPerDay": 2 }] },
                    { "type": "InterstitialsTervik", "trackedWindows": ["TestWindow"] },
                    { "type": "BannersTervik" }
                  ]
                }
                """));
        // Has to stand before the template is copied, so that the ad components meet the fake when
        // they start.
        AdMediation.Current = service;
        AdsTervik.OnVideoShown += (isOK, tag, network) => told.Add($"{isOK} {tag} {network}");
        AdsTervik.OnVideoError += (error, _) => told.Add(error);
        AdsTervik.OnTotalAdsWatched += total => told.Add($"{total} in all");
        Assets.Get<Template>("ads").Copy();
        Play(6);
    }

    /// <summary>
    /// Tell reads the last entry of Shown and would throw if there were none, so a test that
    /// expects no video passes no events.
    /// </summary>
    void Watch(string tag, params AdEvent[] events)
    {
        AdsTervik.ShowRewardVideo(watched => told.Add($"{tag}: {watched}"), tag);
        service.Tell(AdFormat.Rewarded, events);
        Play(3);
    }

    [Fact]
    public void A_watched_video_is_paid_once_and_counted_once()
    {
        Begin();
        Assert.True(AdsTervik.RewardVideoReady("shop"));
        Watch("shop", AdEvent.Displayed, AdEvent.RewardReceived);
        service.Tell(AdFormat.Rewarded, AdEvent.Hidden);
        Assert.Equal("dear", service.Shown[^1]);
        // The answer comes first, then the event, then the total. The late Hidden must add no
        // second payment.
        Assert.Equal(["shop: True", "True shop Net", "1 in all", "double_call", "no_answer"], told);
        Assert.Equal((2, 3), (AdsTervik.GetLeftCount("shop"), AdsTervik.GetPoolSize("shop")));
    }

    [Fact]
    public void A_video_that_is_closed_early_costs_and_pays_nothing()
    {
        Begin();
        // Hidden without RewardReceived means that the video was left early: the answer is false
        // and the pool stays at 3.
        Watch("shop", AdEvent.Hidden);
        Assert.Contains("shop: False", told);
        Assert.Equal(3, AdsTervik.GetLeftCount("shop"));
    }

    [Fact]
    public void A_video_that_can_not_be_shown_answers_and_gives_the_sounds_back()
    {
        Begin();
        Watch("shop", AdEvent.FailedToDisplay);
        Assert.Contains("shop: False", told);
        Assert.True(AdsTervik.RewardVideoReady("shop"));
    }

    [Fact]
    public void Tags_have_videos_for_a_day_and_the_pool_refills_in_time()
    {
        Begin();
        Watch("wheel", AdEvent.RewardReceived);
        Watch("wheel", AdEvent.RewardReceived);
        Watch("shop", AdEvent.RewardReceived);
        Watch("shop", AdEvent.RewardReceived);
        Assert.False(AdsTervik.RewardVideoReady("wheel"));
        // The wheel used its own 2 of the day, and only the two shop videos came out of the pool:
        // 3 - 2 = 1.
        Assert.Equal((0, 1), (AdsTervik.GetLeftCount("wheel"), AdsTervik.GetLeftCount("shop")));
        // One cooldown of 600 seconds gives one video back to the pool, 1 + 1 = 2, while the wheel
        // waits for the next day.
        Clock.Advance(600);
        Play(0.1);
        Assert.Equal((0, 2), (AdsTervik.GetLeftCount("wheel"), AdsTervik.GetLeftCount("shop")));

        Player.Current.Save(forced: true);
        Restart();
        Begin();
        Assert.Equal((0, 2), (AdsTervik.GetLeftCount("wheel"), AdsTervik.GetLeftCount("shop")));
        Clock.Advance(86400);
        Play(0.1);
        Player.Current.Save(forced: true);
        // A day would earn 86400 / 600 = 144 videos, but the pool stops at its size of 3.
        Assert.Equal((2, 3), (AdsTervik.GetLeftCount("wheel"), AdsTervik.GetLeftCount("shop")));
    }

    [Fact]
    public void A_clock_that_was_set_back_takes_no_videos_away()
    {
        Begin();
        Watch("shop", AdEvent.RewardReceived);
        Player.Current.Save(forced: true);
        Restart();
        Clock.Advance(-7200);
        Begin();
        // Taken at face value, -7200 seconds would be twelve videos less; the count stays at 3 - 1
        // = 2.
        Assert.Equal(2, AdsTervik.GetLeftCount("shop"));
    }

    [Fact]
    public void A_pool_that_takes_no_time_to_refill_is_always_full()
    {
        // L is 1 in a new game, so the cooldown comes to 0 seconds.
        Begin(cooldown: "L - 1");
        Watch("shop", AdEvent.RewardReceived);
        Assert.Equal(3, AdsTervik.GetLeftCount("shop"));
    }

    [Fact]
    public void Unlimited_videos_need_no_pool_but_leave_a_tag_its_own_number()
    {
        Begin(pool: """ "unlimited": true """);
        foreach (var tag in new[] { "wheel", "wheel", "shop" })
            Watch(tag, AdEvent.RewardReceived);
        Assert.Equal((true, false), (AdsTervik.RewardVideoReady("shop"), AdsTervik.RewardVideoReady("wheel")));
    }

    [Fact]
    public void A_script_can_spare_the_player_the_video()
    {
        Begin(places: "");
        Assert.False(AdsTervik.RewardVideoReady("wheel"));
        var (first, second) = (new SceneObject("a").Add<Tutorial>(), new SceneObject("b").Add<Tutorial>());
        TutorialActionSkipAds.Allow(first, "wheel");
        TutorialActionSkipAds.Allow(second, "shop");
        Watch("wheel");
        // Neither a shown video nor a total is told, because the answer is given without any
        // video.
        Assert.Equal(["wheel: True"], told);
        TutorialActionSkipAds.Disallow(first);
        Assert.Equal((false, true), (AdsTervik.RewardVideoReady("wheel"), AdsTervik.RewardVideoReady("shop")));
    }

    [Fact]
    public void Without_places_nothing_is_ever_shown()
    {
        Begin(places: "");
        Assert.Equal((false, false), (AdsTervik.RewardVideoReady("wheel"), AdsTervik.RewardVideoReady("shop")));
        Watch("shop");
        Close();
        // Long enough for a banner too, which appears within 110 seconds when there are places.
        Play(200);
        Assert.Equal(["shop: False"], told);
        Assert.Empty(service.Shown);
    }

    [Fact]
    public void A_closed_window_may_be_followed_by_an_advertisement_but_not_for_new_players_and_not_often()
    {
        Begin();
        Close();
        Assert.DoesNotContain("full", service.Shown);
        Clock.Advance(1800);
        Play(0.1);
        Close();
        Assert.Equal("full", service.Shown[^1]);
        service.Tell(AdFormat.Interstitial, AdEvent.Hidden);
        Play(5);
        // Even 7000 seconds after the first one, the next would come too soon.
        Clock.Advance(7000);
        Play(0.1);
        Close();
        Assert.Single(service.Shown, "full");
    }

    [Fact]
    public void A_banner_comes_stays_and_goes_in_turns()
    {
        Begin();
        Play(110);
        Assert.Equal(["place for strip", "strip"], service.Shown);
        Play(12);
        Assert.Equal("hidden strip", service.Shown[^1]);
        Play(12);
        Assert.Equal("strip", service.Shown[^1]);
    }

    /// <summary>
    /// Opens and closes a tracked window, the moment at which an interstitial may come; two frames
    /// let the game react before the window is destroyed.
    /// </summary>
    static void Close()
    {
        var window = SceneObject.NewRect("window").Add<TestWindow>();
        window.OpenForced();
        window.Close();
        Frames(2);
        window.SceneObject.DestroyNow();
    }
}

/// <summary>
/// Listed by name in trackedWindows, so a new name has to go there too.
/// </summary>
public sealed class TestWindow : WindowBase;
