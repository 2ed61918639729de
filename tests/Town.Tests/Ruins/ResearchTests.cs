/*
 * Follows a search of ruins from sending an explorer to collecting the finds, partly through the
 * window and partly by direct calls. TryResearch starts a job, time or DoCurrentJob ends it, and
 * the reward then waits at the ruins until Collect or a tap takes it. The pyramid opens only after
 * the temple has been searched several times, which FindWay does. The constructor gives each test
 * the same level and stock, and the ruins are looked up by name at each use, so that they are
 * current after ComeBack.
 */
namespace Tervik.Town.Tests.Ruins;

public class ResearchTests : TownRun
{
    public ResearchTests()
    {
        Enter();
        Player.Current.level = 12;
        // Enough for several searches in a row: the temple's first one takes 2 of the 20 loaves.
        foreach (var item in new[] { "bread", "cheese", "pie", "juice", "shovel", "pickaxe" })
            PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], 20), null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    static EntityRuins Temple => Ruins("forgotten-temple");
    static EntityRuins Pyramid => Ruins("sunken-pyramid");
    static EntityLaboratory Laboratory => EntityLaboratory.Current!;
    static EntityData Professor => EntityDatabase.Instance["professor"]!;
    static EntityData Adventuress => EntityDatabase.Instance["adventuress"]!;
    static UIRuins Window => GUIManager.GetWindow<UIRuins>()!;

    [Fact]
    public void An_explorer_is_dragged_out_of_the_row_searches_and_brings_what_the_player_collects()
    {
        Tap(Temple);
        Assert.Contains("Forgotten temple, level 1", TextsInSight());
        var (bread, portrait) = (Count("bread"), UIProbe.PixelOf(Window.SceneObject.GetInChildren<UIRuinsMobItem>()!.SceneObject));
        // A pull of 10 pixels in one direction chooses nobody; one of 150 in the other takes the
        // explorer out of the row.
        Drag(portrait, portrait + new Vector2(0, 10));
        Assert.False(Window.IsSelected);
        Drag(portrait, portrait + new Vector2(0, -150));
        Assert.True(Window.IsSelected);
        Click("Send");
        Play(1);
        Assert.Equal((bread - 2, true), (Count("bread"), Temple.IsResearch));
        // The search is still running after the first absence and over after the second, so the
        // time away has to add up across two returns.
        ComeBack(after: 60);
        Assert.False(Temple.HasReward);
        ComeBack(after: 60);
        Assert.True(Temple.HasReward);
        var coins = Count("coin");
        // With a reward waiting, the tap collects it; the flight of the coins gets 5 seconds.
        Tap(Temple);
        Play(5);
        Assert.Equal((coins + 330, false, 1), (Count("coin"), Temple.HasReward, Temple.CurrentLevel));
        Assert.Equal(1, AchievementManager.Current.Achivements.Single(deed => deed.actionType == AchievementType.ResearhRuin).progress);
    }

    [Fact]
    public void Whoever_has_nobody_chosen_is_offered_somebody_first()
    {
        // The first click on Send only chooses an explorer. The second one, after a short wait,
        // starts the search.
        Tap(Temple);
        Click("Send");
        Assert.Equal((true, false), (Window.IsSelected, Temple.IsResearch));
        Play(0.5);
        Click("Send");
        Assert.True(Temple.IsResearch);
    }

    [Fact]
    public void A_look_at_ruins_in_the_second_in_which_the_explorer_comes_back_is_a_short_one()
    {
        Temple.TryResearch(Professor, true);
        // Stops within a tenth of a second after the timer has run out, while the job still
        // exists, so the window opens just before it loses its reason to be open.
        while (Temple.CurrentJob!.Timer > 0)
            Play(0.1);
        Assert.True(Window.Open(Temple));
        Play(2);
        Assert.False(Window.IsOpened);
    }

    [Fact]
    public void Each_ruins_keep_their_own_finds_until_they_are_collected()
    {
        // The pyramid refuses explorers until its way is known, so this must come before the
        // second search.
        FindWay();
        Search(Temple, Professor);
        Search(Pyramid, Adventuress);
        var (first, second) = (Temple.RewardsCount, Pyramid.RewardsCount);
        // Opening and closing the window must leave the finds alone, as the counts after the
        // return show.
        Window.Open(Temple);
        Window.Close();
        ComeBack();
        Assert.Equal((first, second), (Temple.RewardsCount, Pyramid.RewardsCount));
        Temple.Collect();
        // The second call finds the temple empty and must not reach for what lies at the pyramid.
        Temple.Collect();
        Assert.Equal((0, second), (Temple.RewardsCount, Pyramid.RewardsCount));
        var coins = Count("coin");
        Pyramid.Collect();
        Assert.Equal(coins + 300, Count("coin"));
    }

    [Fact]
    public void Finds_are_the_players_also_when_he_is_too_young_for_the_next_research()
    {
        // The player is at level 12, so the second search is now out of his reach while the first
        // one still pays.
        Temple.Job.RecipeList[1].Level = 13;
        Search(Temple, Professor);
        var coins = Count("coin");
        Tap(Temple);
        Play(5);
        Assert.Equal((coins + 330, false), (Count("coin"), Temple.HasReward));
        // Nothing is left to collect and the next search is not allowed, so this tap opens no
        // window.
        Tap(Temple);
        Assert.False(Window.IsOpened);
    }

    [Fact]
    public void The_way_to_the_next_ruins_is_told_when_it_is_found()
    {
        EntityRuins? told = null;
        EntityRuins.NewAncient += found => told = found;
        // Tapping ruins whose way is unknown names the ruins to search first and moves the camera
        // there.
        Tap(Pyramid);
        Assert.Contains("To find the way there, search this first: Forgotten temple", TextsInSight());
        Play(3);
        Assert.InRange(Vector3.Distance(Temple.ViewObjectWorldPosition, GameCamera.PointCamera()), 0, 3);
        Assert.Same(Temple, Laboratory.CurrentEntityAncient());
        FindWay();
        Assert.Same(Pyramid, told);
        Assert.Same(Pyramid, Laboratory.CurrentEntityAncient());
        Assert.True(Pyramid.TryResearch(Professor, false));
    }

    [Fact]
    public void What_was_paid_for_nothing_comes_back()
    {
        Assert.True(Temple.TryResearch(Professor, false));
        var bread = Count("bread");
        // The second argument says that the price was already taken. The ruins are busy, so the
        // call fails and gives back 2 loaves; as the test never paid them, the count rises by 2.
        Assert.False(Temple.TryResearch(Adventuress, true));
        Assert.Equal(bread + 2, Count("bread"));
    }

    [Fact]
    public void A_research_that_takes_no_time_pays_also_into_a_full_barn()
    {
        // With a time of 0 the job ends within TryResearch, and the 200 nails leave the barn no
        // room. The 3 bricks must arrive all the same, with no reward left to collect.
        var research = Temple.RepairInfo!;
        (research.Time, research.Item) = (0, new(ItemDatabase.Instance["brick"], 3));
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["nail"], 200), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.True(Temple.TryResearch(Professor, false));
        Assert.Equal((3, 1, false), (Count("brick"), Temple.CurrentLevel, Temple.HasReward));
    }

    [Fact]
    public void An_old_reward_without_an_explorer_is_worth_something_too()
    {
        Search(Temple, Professor);
        Laboratory.CleanUp();
        // The saved laboratory is rewritten by hand: one key goes, and an entry with nothing but
        // two ids is added to the list.
        var saved = Laboratory.Serialize()!;
        saved.Remove("rw");
        ((JsonArray)saved["cR"]!).Add(new JsonObject { ["m_id"] = 12345, ["a_id"] = 54321 });
        saved["sId"] = Laboratory.EntityData.ID;
        // The old laboratory goes before the new one is created from the changed data, and
        // AfterDeserialize has to follow the creation.
        Laboratory.Destroy(isClearing: false, removeViewObject: true);
        var laboratory = (EntityLaboratory)EntityBase.Create(saved, PlayerEntities.Current)!;
        laboratory.AfterDeserialize(saved);
        Assert.Contains(Logged, entry => entry.Text.Contains("came home"));
        // The stored reward still yields a bonus, although no explorer belongs to it.
        Assert.True(laboratory.GiveBonus(Temple));
    }

    /// <summary>
    /// Progress is cut to a limit that depends on the level after cutting: level -5 becomes 0 and
    /// its progress 7 becomes 1, while at level 100 a progress of 100 becomes 0. A progress of -1
    /// becomes 0 and leaves level 1 as it is.
    /// </summary>
    [Theory]
    [InlineData(-5, 7, 0, 1)]
    [InlineData(1, -1, 1, 0)]
    [InlineData(100, 100, 100, 0)]
    public void Levels_that_nobody_can_have_are_cut_to_what_makes_sense(int level, int progress, int cutLevel, int cutProgress)
    {
        var saved = Temple.Serialize()!;
        (saved["r"], saved["p"]) = (level, progress);
        Temple.Deserialize(saved);
        Assert.Equal((cutLevel, cutProgress), (Temple.CurrentLevel, Temple.CurrentProgress));
        Assert.True(Temple.TryResearch(Professor, false));
    }

    [Fact]
    public void The_first_search_can_be_ended_for_nothing_and_only_that()
    {
        Temple.TryResearch(Professor, false);
        // The free ending has to survive a return to the game.
        ComeBack();
        var gems = Count("gem");
        Assert.True(Temple.HasFreeSpeedUp);
        Tap(Temple);
        Click("Free");
        Assert.Equal((gems, true), (Count("gem"), Temple.HasReward));
        Temple.Collect();
        ComeBack();
        // The second search of the same ruins no longer has a free ending.
        Temple.TryResearch(Professor, false);
        Play(1);
        Assert.False(Temple.HasFreeSpeedUp);
    }

    static EntityRuins Ruins(string name) => (EntityRuins)PlayerEntities.Current.GetEntity(name)!;

    /// <summary>Until the way to the pyramid is known.</summary>
    static void FindWay()
    {
        // Three searches, each with its finds collected, are what the tests rely on to open the
        // pyramid.
        for (var i = 0; i < 3; i++)
        {
            Search(Temple, Professor);
            Temple.Collect();
        }
    }

    /// <summary>
    /// Ends the job at once without playing time and leaves the reward uncollected. It fails right
    /// here if the ruins refuse the explorer, so callers need not check. CleanUp comes first so
    /// that an earlier search doesn't stand in the way.
    /// </summary>
    static void Search(EntityRuins ruins, EntityData explorer)
    {
        Laboratory.CleanUp();
        Assert.True(ruins.TryResearch(explorer, false));
        ruins.Job.DoCurrentJob();
    }

    /// <summary>
    /// Brings the ruins into view before working out the pixel, and clicks a little above the
    /// ground to meet the building. The last second gives the camera or a window time to react.
    /// </summary>
    void Tap(EntityRuins ruins)
    {
        Play(1);
        GameCamera.Instance.ShowInstant(ruins.ViewObjectWorldPosition, false);
        Play(0.2);
        Click(PixelOf(ruins.ViewObjectWorldPosition + new Vector3(0, 0.5f, 0)));
        Play(1);
    }
}
