/*
 * Checks that playing pays: harvests and quests raise experience and coins, generated orders repay
 * what they ask for, and levels unlock things to make or build. The first two tests play in a
 * running town through Harvest, which puts ripe wheat on the fields, and TakeAll, which answers
 * the reward windows. The others mostly read the item, recipe and order databases, so a change of
 * prices or levels in the content can break them without any change of code.
 */
namespace Tervik.Town.Tests;

public class ProgressTests : TownRun
{
    [Fact]
    public void Harvests_fill_the_bar_and_a_new_level_brings_gifts()
    {
        Enter();
        Assert.Equal(["0/30", "1"], TextsInSight("Experience"));
        var (coins, gems) = (Count("coin"), Count("gem"));
        Harvest(6);
        TakeAll();
        // 36 for the harvests, 8 for a quest, and 30 for the level.
        Assert.Equal(["14/60", "2"], TextsInSight("Experience"));
        // The wheat quest accounts for 30 of the coins, as the next test shows by itself; the rest
        // comes on top of it.
        Assert.Equal((coins + 30 + 30, gems + 1), (Count("coin"), Count("gem")));
    }

    [Fact]
    public void People_ask_for_what_the_farm_gives_and_pay_for_it()
    {
        Enter();
        Assert.Equal(["A few planks: Collect: Planks 0/2", "A golden field: Collect: Wheat 0/6"], Asked.Order());
        // Four of the six are given, so the single harvest further down has to bring at least two.
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["wheat"], 4), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        ComeBack();
        Assert.Contains("A golden field: Collect: Wheat 4/6", Asked);
        var coins = Count("coin");
        Harvest(1);
        TakeAll();
        Assert.Equal(coins + 30, Count("coin"));
        Assert.DoesNotContain(Asked, line => line.StartsWith("A golden field"));
    }

    [Fact]
    public void Orders_grow_with_the_player_and_are_worth_it()
    {
        Enter();
        foreach (var level in new[] { 1, 5, 10, 20, 30 })
        {
            Player.Current.level = level;
            foreach (var generator in TaskDatabase.Instance.Where(generator => generator.Settings.CategoryName is not ("Finds" or "Wheel" or "Fair" or "Circus gifts")))
                for (var i = 0; i < 50; i++)
                {
                    // Orders are drawn by chance, hence 50 tries for a generator at one level.
                    var order = generator.Generate()!;
                    // The comparisons bind before the equality: an order has tasks exactly when
                    // its generator has something to request.
                    Assert.True(generator.RequestList.SourceList.Count > 0 == order.Tasks.Count > 0, $"{generator.Name} at level {level}: {order}");
                    Assert.All(order.Tasks, task => Assert.InRange(task.Count, 1, 200));
                    Assert.NotEmpty(order.Rewards);
                    Assert.True(order.Rewards.Sum(reward => reward!.Count * reward.Data!.BasicPrice) >= order.Tasks.Sum(task => task.Count * task.Data!.BasicPrice), $"{generator.Name} at level {level}: {string.Join(", ", order.Rewards)} for {string.Join(", ", order.Tasks)}");
                }
        }
    }

    [Fact]
    public void What_the_bakery_learns_later_is_worth_baking()
    {
        var recipes = EntityDatabase.Instance["bakery"]!.GetData<ComponentJobQueueData>()!.RecipeList;
        var pie = PerMinute(recipes.Find(recipe => recipe.Item.Name == "pie")!);
        Assert.All(recipes.Where(recipe => recipe.Level > 5), recipe => Assert.True(PerMinute(recipe) > pie * 0.6, $"{recipe.Item} brings {PerMinute(recipe):0} a minute, pie {pie:0}."));

        // Profit per minute, with the time in seconds: goods worth 50 made from 20 in 120 s bring
        // (50 - 20) / 120 * 60 = 15. If pie brought 20, a later recipe would need more than 12.
        static double PerMinute(ItemCraftData recipe) => (Worth(recipe.Item) - recipe.Components.Sum(Worth)) / recipe.Time * 60;
        static double Worth(Item item) => item.Count * item.Data!.BasicPrice;
    }

    [Fact]
    public void Every_level_brings_something_new_to_make_or_to_build()
    {
        Enter();
        var toMake = EntityDatabase.Instance.SelectMany(data => data.GetData<ComponentJobQueueData>()?.RecipeList ?? []).Select(recipe => recipe.Level).ToHashSet();
        var toBuild = EntityDatabase.Instance.SelectMany(data => data.GetData<ComponentShopData>()?.ShopPacks ?? []).Select(pack => pack.level).ToHashSet();
        // The second argument of Range is a count, so this runs from 2 to Maxlevel itself; with a
        // Maxlevel of 5 it gives 2, 3, 4 and 5.
        Assert.Empty(Enumerable.Range(2, PlayerExperience.Maxlevel - 1).Except(toMake.Union(toBuild)));
    }

    static IEnumerable<string> Asked =>
        from order in QuestManager.Current.activeQuests
        from goal in order.Active!.GetObjectives()
        select $"{order.OwnerQuest!.Title}: {goal.Text} {goal.Progress}/{goal.MaxProgress}";

    /// <summary>Takes the rewards of quests and levels, as long as there are any.</summary>
    void TakeAll()
    {
        // The two seconds before each look give the next window time to open, so the loop ends
        // only after a pause that brought none.
        for (Play(2); WindowBase.Opened.Count > 0; Play(2))
            Click("Take");
    }

    void Harvest(int times)
    {
        for (var i = 0; i < times; i++)
        {
            foreach (var field in PlayerEntities.Current.GetEntities<EntityFarm>())
            {
                // The crop is set directly as the drop, so nobody has to wait for it to grow.
                field.jobs.SetDrop([new(field.jobs.GetRecipe(ItemDatabase.Instance["wheat"])!)]);
                field.TryCollect(null);
            }
            Play(3);
        }
    }
}
