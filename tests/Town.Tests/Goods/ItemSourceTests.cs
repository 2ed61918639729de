/*
 * Asks for an item with ShowProducerDefault and checks where the player is led: to a place in the
 * town, to a window or to a message. The place is read from FloatingGUI.GetTarget, which keeps a
 * target per asker; ShowProducerDefault asks in the name of GameCamera.Instance. Most tests first
 * shape the choice by clearing drops, removing rewards or setting a level, so that one answer is
 * left. Game time has to pass before the camera, windows and texts are checked, while the target
 * can be read at once.
 */
namespace Tervik.Town.Tests.Goods;

public class ItemSourceTests : TownRun
{
    public ItemSourceTests() => Enter();

    [Theory]
    [InlineData("wheat", "field")]
    [InlineData("apple", "wild-apple-tree")]
    [InlineData("coin", "cottage")]
    public void The_camera_goes_to_what_makes_an_item_and_all_around_gets_darker(string item, string maker)
    {
        var found = ItemDatabase.Instance[item].GetProducers(ExItems.ProducerType.Entity);
        Assert.Contains(Thing(maker).SceneObject, found.Select(producer => producer.Object));
        ItemDatabase.Instance[item]!.ShowProducerDefault(ExItems.ProducerType.Everything);
        Play(2);
        // Several places may make the item, so it is enough that the camera ends within 2.5 units
        // of one of them.
        Assert.Contains(found, producer => Vector3.Distance(producer.Object.Transform.Position, GameCamera.PointCamera()) < 2.5f);
        Assert.True(GUIVignette.Main!.Image!.IsEnabled);
    }

    [Fact]
    public void A_source_that_something_hides_is_passed_over_for_one_that_can_be_tapped()
    {
        var tree = Thing("wild-apple-tree");
        var center = tree.Transform.Position;
        GameCamera.Instance.ShowInstant(center, false);
        var other = Thing("field").SceneObject;
        Play(0.2);
        // Proves that the tree can be seen before the bakery is built. Without this the later
        // False could have another cause.
        Assert.True(Map.Instance.IsInSight(tree.SceneObject));
        EntityBase.Create(EntityDatabase.Instance["bakery"], center + new Vector3(1, 0, 1));
        Play(0.2);
        Assert.False(Map.Instance.IsInSight(tree.SceneObject));
        // The test passes itself as the asker, so it must read the target with this, not with the
        // camera.
        GameCamera.Instance.ShowObject(this, [tree.SceneObject, other]);
        Assert.Same(other.Transform, FloatingGUI.GetTarget(this));
    }

    [Fact]
    public void What_is_ripe_comes_before_what_is_nearer()
    {
        // Sorted from near to far, so fields[^1] is the farthest and loses by distance alone. It
        // can only be chosen because it is ripe.
        var fields = PlayerEntities.Current.GetEntities(EntityDatabase.Instance["field"]).OrderBy(field => Vector3.Distance(field.ViewObjectWorldPosition, GameCamera.PointCamera())).ToList();
        var work = fields[^1].GetData<ComponentJobQueueData>()!;
        // Drops are cleared on all fields before the job is added and done, so just one ends up
        // ripe.
        fields.ForEach(field => field.GetData<ComponentJobQueueData>()!.ClearDrop());
        work.AddJob(ItemDatabase.Instance["wheat"]);
        work.DoCurrentJob();
        ItemDatabase.Instance["wheat"]!.ShowProducerDefault(ExItems.ProducerType.Everything);
        Assert.Same(fields[^1].ViewObjectTransform, FloatingGUI.GetTarget(GameCamera.Instance));
    }

    [Fact]
    public void The_last_of_a_seed_is_found_where_it_grows_and_not_on_an_empty_field()
    {
        var fields = PlayerEntities.Current.GetEntities(EntityDatabase.Instance["field"]).OrderBy(field => Vector3.Distance(field.ViewObjectWorldPosition, GameCamera.PointCamera())).ToList();
        var carrot = ItemDatabase.Instance["carrot"]!;
        fields.ForEach(field => field.GetData<ComponentJobQueueData>()!.ClearDrop());
        // Takes exactly as many carrots as are held, leaving none. The farthest field then grows
        // the last one, while the nearer fields stand empty.
        PlayerItems.Current.RemoveItem(carrot, PlayerItems.Current.ItemCount(carrot.ID), null, DisplayType.Hidden);
        fields[^1].GetData<ComponentJobQueueData>()!.AddJob(carrot);
        carrot.ShowProducerDefault(ExItems.ProducerType.Everything);
        Assert.Same(fields[^1].ViewObjectTransform, FloatingGUI.GetTarget(GameCamera.Instance));
    }

    [Fact]
    public void Tickets_are_found_in_the_bank()
    {
        ItemDatabase.Instance["ticket"]!.ShowProducerDefault(ExItems.ProducerType.Everything);
        Play(1);
        Assert.True(GUIManager.IsWindowOpened<UIBank>());
        Assert.Contains("Tickets", TextsInSight());
    }

    [Fact]
    public void What_nobody_makes_yet_is_offered_in_the_shop()
    {
        ItemDatabase.Instance["bread"]!.ShowProducerDefault(ExItems.ProducerType.Everything);
        Play(1);
        Assert.True(GUIManager.IsWindowOpened<ShopWindow>());
        Assert.Contains("Bakery", TextsInSight());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Orders_are_a_way_to_something_only_while_one_pays_with_it(bool isPaid)
    {
        Player.Current.level = 11;
        var pickaxe = ItemDatabase.Instance["pickaxe"]!;
        var board = PlayerEntities.Current.GetEntity<EntityBoard>()!;
        board.GenerateTasks(false);
        // Pickaxes are removed from all the orders first, so that isPaid alone decides whether one
        // pays with them.
        board.GetTasks().ForEach(order => order.Rewards.RemoveAll(reward => reward?.id == pickaxe.ID));
        if (isPaid)
            board.GetTasks()[0].Rewards.Add(new(pickaxe, 1, QuestRewardVisibility.Normal));
        pickaxe.ShowProducerDefault(ExItems.ProducerType.Everything);
        Play(1);
        // The two checks are opposites: either the board is the target, or the Smithy is offered
        // and the board isn't.
        Assert.Equal(isPaid, FloatingGUI.GetTarget(GameCamera.Instance) == board.ViewObjectTransform);
        Assert.Equal(!isPaid, TextsInSight().Contains("Smithy"));
    }

    [Fact]
    public void What_lies_on_land_for_sale_leads_there()
    {
        ItemDatabase.Instance["iron-ore"]!.ShowProducerDefault(ExItems.ProducerType.Everything);
        Play(2);
        Assert.Same(Thing("mine").Transform, FloatingGUI.GetTarget(GameCamera.Instance));
        // The click needs the camera to have arrived, which is why 2 seconds are played first.
        Click(PixelOf(Thing("mine").Transform.Position));
        Play(1);
        Assert.Contains("Land for sale", TextsInSight());
    }

    [Fact]
    public void Whoever_has_no_axe_left_and_no_order_that_pays_with_one_is_led_to_land_that_does()
    {
        var axe = ItemDatabase.Instance["axe"]!;
        // Without this an order that pays with an axe could be the answer instead of the land.
        PlayerEntities.Current.GetEntity<EntityBoard>()!.GetTasks().ForEach(order => order.Rewards.RemoveAll(reward => reward?.id == axe.ID));
        axe.ShowProducerDefault(ExItems.ProducerType.Everything);
        Play(2);
        var land = FloatingGUI.GetTarget(GameCamera.Instance)!.Get<Area>()!;
        Click(PixelOf(land.Center));
        Play(1);
        Assert.Contains("Land for sale", TextsInSight());
        land.DoUnlock();
        // The land has to keep its promise: unlocking it leaves the player with 7 axes.
        Assert.Equal(7, Count("axe"));
    }

    [Fact]
    public void Whoever_pays_with_an_item_now_comes_before_those_who_may_some_day()
    {
        Player.Current.level = 15;
        Play(1);
        var axe = ItemDatabase.Instance["axe"]!;
        var givers = PlayerEntities.Current.GetEntities().FindAll(entity => entity is ITaskUser && entity.ViewGameObject != null);
        // ToList ends the walk through the orders before their rewards are changed.
        givers.SelectMany(OrdersOf).ToList().ForEach(order => order.Rewards.RemoveAll(reward => reward?.id == axe.ID));
        foreach (var name in new[] { "notice-board", "parcel-office" })
        {
            var order = OrdersOf(givers.Find(entity => entity.EntityData.Name == name)!)[0];
            order.Rewards.Add(new(axe, 1, QuestRewardVisibility.Normal));
            axe.ShowProducerDefault(ExItems.ProducerType.Everything);
            Play(0.5);
            Assert.Equal(name, FloatingGUI.GetTarget(GameCamera.Instance)?.SceneObject.Get<EntityView>()?.Entity?.EntityData.Name);
            // Removes just the reward added above, which is the last, so that in the next round
            // the second giver is the only one paying with an axe.
            order.Rewards.RemoveAt(order.Rewards.Count - 1);
        }

        // GetTasks may give null, which counts as no orders.
        static List<QuestInfo> OrdersOf(EntityBase giver) => ((ITaskUser)giver).GetTasks() ?? [];
    }

    [Theory]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(8)]
    [InlineData(11)]
    [InlineData(15)]
    public void Nobody_is_led_to_what_is_closed_while_there_is_something_that_opens_before_it(int level)
    {
        Player.Current.level = level;
        // Comes back after the level is set and before the shop handler is added, so the town that
        // is asked is the one that was started again.
        ComeBack();
        EntityData? offered = null;
        GUIController.CallShop += card => offered = (EntityData?)card;
        Assert.All(ItemDatabase.Instance, item =>
        {
            // Reset for each item, or the card offered for the one before would be judged again.
            offered = null;
            ExShow.ClickTarget();
            item.ShowProducerDefault(ExItems.ProducerType.Everything);
            var shown = FloatingGUI.GetTarget(GameCamera.Instance)?.Get<EntityView>()?.Entity;
            var givers = PlayerEntities.Current.GetEntities().Where(entity => TaskDatabase.Instance.GetProducers(item).Contains((entity as ITaskUser)?.GetTaskGenerator()!));
            // The earliest level at which a giver of orders opens or a producer is sold. A price
            // level of 0 means that nothing tells when it is sold, so it is left out; with no way
            // at all the limit becomes int.MaxValue and any answer passes.
            var soonest = givers.Select(OpensAt).Concat(item.GetProducerTypes().Select(SoldAt).Where(sold => sold > 0)).DefaultIfEmpty(int.MaxValue).Min();
            // At level 4 with ways that open at 6 and 9, soonest is 6 and the limit is 6, so being
            // led to the one at 9 fails. At level 8 with a way from 5 on, the limit is 8. No
            // target at all counts as 0 and passes.
            Assert.InRange(offered != null ? SoldAt(offered) : OpensAt(shown), 0, Math.Max(level, soonest));
        });

        static int SoldAt(EntityData data) => data.GetData<ComponentShopData>()?.GetMinLevel() ?? 0;

        // Asks for the unlock level first, then for the level of the item that clears garbage.
        // What has neither counts as open from the start.
        static int OpensAt(EntityBase? place) => (place as IUnlockable)?.GetUnlockLevel() ?? (place as EntityGarbage)?.ItemRequired?.Level ?? 0;
    }

    [Fact]
    public void What_can_t_be_had_is_said_to_be_nowhere()
    {
        ItemDatabase.Instance["clover-leaf"]!.ShowProducerDefault(ExItems.ProducerType.Everything);
        Play(0.3);
        Assert.Contains("It can't be found anywhere yet", TextsInSight());
    }
}
