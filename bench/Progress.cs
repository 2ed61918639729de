/*
 * Times the making of orders from 300 goods, then what 50 unfinished objectives add to a frame.
 * Measure builds its own small databases and a player instead of loading the shipped content. The
 * frame is timed once before the quest exists and once while it runs, and the row shows the
 * difference.
 */
namespace Tervik.Bench;

/// <summary>What orders and quests cost a town that knows many goods.</summary>
static class Progress
{
    const int Goods = 300;
    const int Objectives = 50;

    public static void Measure(Table table)
    {
        Table.Title($"Orders from {Goods} goods, and {Objectives} running objectives");
        var goods = Enumerable.Range(0, Goods).Select(id => new ItemData { Id = $"item {id}", ID = id, BasicPrice = 5 + id % 40 }).ToList();
        var (items, generators, market) = (new ItemDatabase(), new TaskDatabase(), new TaskData { Id = "market", ID = 0 });
        items.Fill(goods);
        generators.Fill([market]);
        new DataManager(items, generators, new EntityDatabase(), new QuestDatabase()).OnLoad();
        new SceneObject("player").Add<Player>();
        foreach (var item in goods)
            PlayerItems.Current.AddItem(item.ID, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // Puts goods with the same last digit together, 30 in each of the ten groups: item 37 goes
        // to group 7.
        for (var group = 0; group < 10; group++)
            market.RequestList.SourceList.Add(new() { MaxCount = 2, Items = [.. goods.Where(item => item.ID % 10 == group).Select(item => new TaskData.TagItem { Item = item })] });

        table.Row("an order", Table.Seconds(() => market.Generate(), 100) * 1e3, 0.2, "ms");
        // Set only now, so that the row above is measured without this formula.
        market.Settings.TaskWeightFormula.Formula = "W * (1 + P) / (1 + C)";
        table.Row("an order that weighs every good by a formula", Table.Seconds(() => market.Generate(), 10) * 1e3, 0.4, "ms");

        Loop.Step(1 / 60f);
        var before = Table.Seconds(Step, 1000);
        var quest = new SceneObject("quest").Add<QuestActions>();
        var all = new SceneObject("objectives", quest.Transform).Add<TutorialParallel>();
        quest.Stages.Add(all);
        // Each objective asks for 1,000 of a good of which the player was given one, so that all
        // keep running while frames are timed.
        for (var i = 0; i < Objectives; i++)
            all.AddStage<QuestLogicCollect>(-1).Item = new(i, 1000);
        quest.RefreshLinks();
        quest.Begin();
        table.Row("a frame in which nothing happens", (Table.Seconds(Step, 1000) - before) * 1e6, 1, "us");
        table.Row("garbage", Table.Garbage(Step), 0, "B");
        Statics.Reset();

        static void Step() => Loop.Step(1 / 60f);
    }
}
