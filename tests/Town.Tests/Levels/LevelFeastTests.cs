/*
 * Gives the player experience and watches the level-up window that follows: its order, its words,
 * its news and its gifts. The constructor enters the town for each test, and Window then finds the
 * one window they all look at. Experience is added without checks, after which Play gives the
 * window time to appear.
 */
namespace Tervik.Town.Tests.Levels;

public class LevelFeastTests : TownRun
{
    public LevelFeastTests() => Enter();

    static UILevelUpInterface Window => GUIManager.GetWindow<UILevelUpInterface>()!;

    [Fact]
    public void Every_new_level_has_its_feast_one_after_the_other()
    {
        // Enough for two levels at once, so two feasts are due, and the second may come only after
        // the first is taken.
        PlayerItems.Current.AddItem(Item.ExperienceID, PlayerExperience.ExpBetweenLevels(1, 3), null, ProcessMethod.NoCheck, DisplayType.Normal);
        foreach (var level in new[] { "2", "3" })
        {
            Play(4);
            Assert.True(Window.IsOpened);
            Assert.Equal(level, UIProbe.Texts(Window.SceneObject.Find("Board/Badge"))[0]);
            Click("Take");
        }
        Play(4);
        Assert.False(Window.IsOpened);
        Assert.Equal("3", TextsInSight("Experience")[^1]);
    }

    [Fact]
    public void Every_level_is_greeted_in_words_of_its_own()
    {
        // The range starts at 2, since nobody rises to level 1. With a highest level of 10 it
        // counts nine numbers, 2 to 10.
        var words = Enumerable.Range(2, PlayerExperience.Maxlevel - 1).Select(level => Window.GetDialogueForLevel(level).Dialogue.Text).ToList();
        Assert.Equal(words.Distinct(), words);
    }

    [Fact]
    public void What_is_new_pops_up_one_after_the_other()
    {
        PlayerItems.Current.AddItem(Item.ExperienceID, PlayerExperience.ExpAtLevel(1), null, ProcessMethod.NoCheck, DisplayType.Normal);
        var seen = new List<int>();
        // Steps of 0.02, 200 of them, make 4 in all. They are short so that two icons which appear
        // one after the other are seen in different steps.
        for (var i = 0; i < 200; i++)
        {
            Play(0.02f);
            seen.Add(News().Count(icon => icon.Transform.LocalScale.X > 0));
        }
        // Distinct keeps the order of first appearance. With three icons the counts must be 0, 1,
        // 2, 3; two that pop up together would leave a gap.
        Assert.Equal(Enumerable.Range(0, News().Count + 1), seen.Distinct());
        Assert.True(News().Count > 1);
        Assert.All(News(), icon => Assert.Equal(1, icon.Transform.LocalScale.X));

        static List<ItemPrefab> News() => Window.SceneObject.Find("Board/News")!.GetAllInChildren<ItemPrefab>();
    }

    [Fact]
    public void The_gifts_reach_their_counters_when_the_feast_is_over()
    {
        var shown = TextsInSight("Coins")[0];
        PlayerItems.Current.AddItem(Item.ExperienceID, PlayerExperience.ExpAtLevel(1), null, ProcessMethod.NoCheck, DisplayType.Normal);
        Play(4);
        // The gifts are held back from the counter as long as the window is open.
        Assert.Equal(shown, TextsInSight("Coins")[0]);
        Press(Key.Escape);
        Play(7);
        Assert.Equal(Count("coin"), double.Parse(TextsInSight("Coins")[0]));
    }

    [Fact]
    public void A_building_that_only_costs_something_else_from_now_on_is_no_news()
    {
        // A building with at least two packs, because the first two are replaced. Both then allow
        // three, and the second belongs to level 2.
        var shop = EntityDatabase.Instance.First(data => data.GetData<ComponentShopData>() is { ShopPacks.Length: > 1 }).GetData<ComponentShopData>()!;
        (shop.ShopPacks[0], shop.ShopPacks[1]) = (new() { maxSelfCount = 3 }, new() { maxSelfCount = 3, level = 2 });
        PlayerItems.Current.AddItem(Item.ExperienceID, PlayerExperience.ExpAtLevel(1), null, ProcessMethod.NoCheck, DisplayType.Normal);
        Play(4);
        // The report does list the building, with an increase of 3 - 3 = 0. That makes the next
        // check meaningful: the window has to leave the zero out.
        Assert.Contains(NewsReport.CurrentReport.IncreasedCapacity, more => more.Entity == shop.Data);
        Assert.DoesNotContain("+0", UIProbe.Texts(Window.SceneObject));
    }
}
