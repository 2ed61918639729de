/*
 * Checks when a quest that wishes for a building or a repair counts as done. Begin starts a quest
 * by name and returns its active order, and Place puts down a bakery site that is not yet paid.
 * The tests then move the site or the well on step by step and ask IsDone in between, which itself
 * lets a second of the game pass.
 */
namespace Tervik.Town.Tests.Construction;

public class BuildQuestTests : TownRun
{
    /// <summary>
    /// The test framework makes a new instance for each test, so this runs before every one of
    /// them.
    /// </summary>
    public BuildQuestTests()
    {
        Enter();
        Player.Current.level = 3;
    }

    static EntityData Bakery => EntityDatabase.Instance["bakery"]!;

    [Fact]
    public void A_wish_for_a_building_is_fulfilled_when_it_stands_and_not_when_it_is_given_up()
    {
        var order = Begin("smell-of-bread");
        Assert.Equal("Build: Bakery", Assert.Single(order.Active!.GetObjectives()).Text);
        Place().PayDecline();
        Assert.False(IsDone(order));
        var site = Place();
        site.BuildTimerStart(10, forced: true, takeMoney: true);
        Assert.False(IsDone(order));
        site.BuiltEntity(leaveObject: false, addExp: true);
        Assert.True(IsDone(order));
    }

    [Fact]
    public void What_is_still_being_built_counts_only_if_wanted_and_only_once_it_is_paid()
    {
        var order = Begin("smell-of-bread");
        var goal = order.Active!.SceneObject.GetInChildren<QuestLogicBuild>(withInactive: true)!;
        // Without this flag a site whose timer runs doesn't count, as the test above shows for the
        // same quest.
        goal.IncludeIncomplete = true;
        Place().PayDecline();
        Assert.False(IsDone(order));
        var site = Place();
        Assert.Equal(0, goal.GetProgress());
        site.BuildTimerStart(10, forced: true, takeMoney: true);
        Assert.Equal(1, goal.GetProgress());
    }

    [Fact]
    public void A_wish_for_a_repair_is_fulfilled_with_it()
    {
        var order = Begin("water-for-all");
        Assert.Equal("Repair: Old well", Assert.Single(order.Active!.GetObjectives()).Text);
        var well = (EntityRepairable)PlayerEntities.Current.GetEntity("old-well")!;
        well.IsRepaired = true;
        Assert.True(IsDone(order));
    }

    [Fact]
    public void What_the_player_gets_for_a_repair_matters_no_more_to_whoever_wished_for_it()
    {
        var well = (EntityRepairable)PlayerEntities.Current.GetEntity("old-well")!;
        // Any change of items now repairs the well, so the single coin added below is enough to
        // fulfil the wish from inside that update.
        PlayerItems.OnGlobalItemsUpdate += (_, _, _) => well.IsRepaired = true;
        var order = Begin("water-for-all");
        PlayerItems.Current.AddItem(Item.CoinID, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.True(IsDone(order));
    }

    static EntityBuilder Place() => EntityBuilder.CreateDraggable(Bakery, takeMoney: true)!;

    static QuestActionsOrder Begin(string name)
    {
        var quest = QuestDatabase.Instance![name];
        QuestManager.Current.QuestBegin(quest);
        return QuestManager.Current.GetActive(quest)!;
    }

    bool IsDone(QuestActionsOrder order)
    {
        Play(1);
        // A finished order shows in one of three ways: its object is gone, its quest is complete,
        // or its reward still waits to be taken.
        return !order.IsAlive() || QuestManager.Current.IsComplete(order.OwnerQuest) || QuestManager.Current.GetRewardsPending().Contains(order);
    }
}
