/*
 * Checks the life of single entities: the updates of their components, their state events, and how
 * views are made, parented, hidden and destroyed. Each test starts from the opened Village and
 * builds its own entities. Views come either from running frames or at once from ViewObjectCreate,
 * and the Bell and ticker components note what reached them.
 */
namespace Tervik.World.Tests.Entities;

public class EntityTests : Village
{
    public EntityTests() => Open();

    static List<float> Ticks(EntityBase entity) => entity.GetData<ComponentTickerData>()!.Ticks;

    [Fact]
    public void Components_that_ask_for_it_are_updated_once_a_second()
    {
        var house = Build("house");
        Town.ForceUpdate();
        // Drops the ticks noted so far, so that only those of the nine frames count. These last
        // 2.16 seconds, enough for two updates, and each update is handed the time that really
        // passed instead of a flat 1.
        Ticks(house).Clear();
        Frames(9, 0.24f);
        Assert.Equal([1.06f, 1.02f], Ticks(house).Select(delta => MathF.Round(delta, 2)));
    }

    [Fact]
    public void A_component_may_leave_during_the_update()
    {
        var houses = Enumerable.Range(0, 3).Select(_ => Build("house")).ToList();
        // The house built last is updated first and removes all three from within its own tick.
        // The other two must then get none, hence the counts 0, 0, 1.
        houses[2].GetData<ComponentTickerData>()!.OnTick = () => houses.ForEach(Remove);
        Town.ForceUpdate();
        Assert.Equal([0, 0, 1], houses.Select(house => Ticks(house).Count));
    }

    /// <summary>Each visit wakes the components once more.</summary>
    [Fact]
    public void A_visit_to_a_friend_does_not_speed_up_the_town()
    {
        Player.Create();
        var house = Build("house");
        Town.ForceUpdate();
        Assert.Single(Ticks(house));
    }

    [Fact]
    public void Everybody_is_told_of_a_state_even_when_it_stays_the_same()
    {
        var told = new List<EntityState>();
        var house = Build("house");
        house.OnStateChangedEvent += (_, state) => told.Add(state);
        house.StateChange(EntityState.MOVE);
        // Setting the state that the house already has still raises the event, so listeners can't
        // take a call as proof of a change.
        house.CurrentEntityState = EntityState.MOVE;
        house.StateReset(house.GetData()[0]);
        Assert.Equal([EntityState.MOVE, EntityState.MOVE, EntityState.NONE], told);
    }

    [Fact]
    public void A_view_knows_its_entity_before_and_after_it_wakes()
    {
        var house = Build("house", 3, 4);
        Frames(2);
        var bell = house.GetViewComponentInChildren<Bell>()!;
        Assert.Equal((new(3, 0, 4), "house"), (house.ViewObjectTransform!.Position, house.ViewGameObject!.Name));
        // InitEarly runs while the view is still inactive, Init once it is active.
        Assert.Equal(["early house False", "house True"], bell.Rung);
        // The template holds no Rope; it is there because ComponentRinger requires one.
        Assert.NotNull(house.GetViewComponent<Rope>());

        var shown = new List<bool>();
        house.OnThisEntityVisibility += (_, isShown) => shown.Add(isShown);
        house.ViewObjectWorldPosition = new(5, 0, 4);
        house.ViewObjectDestroy();
        Assert.Equal((null, new(5, 0, 4), true), (house.GetGameObject(), house.ViewObjectPosition, bell.IsDestroyed));
        // Without a view this assignment changes nothing: the next view appears at the place kept
        // when the last one was destroyed.
        house.ViewObjectWorldPosition = default;
        Assert.Equal(new(5, 0, 4), house.ViewObjectCreate()!.Transform.Position);
        Assert.Equal([false, true], shown);
    }

    [Fact]
    public void Anybody_can_keep_an_entity_out_of_sight()
    {
        var house = Build("house");
        EntityBase.OnVisibilityConfirm += entity => entity != house;
        var tree = Build("tree");
        tree.OnThisVisibilityConfirm += _ => false;
        Frames(3);
        // One refusal is enough, be it from the event for all entities or from the entity's own,
        // and even a direct ViewObjectCreate then returns null.
        Assert.Equal((null, null), (house.ViewObject, tree.ViewObjectCreate()));
    }

    [Fact]
    public void What_belongs_to_a_building_stands_on_it()
    {
        var (barn, cow) = (Build("house", 10, 0), Build("tree", 1, 2));
        cow.Parent = barn;
        cow.ViewObjectCreate();
        // The cow's place counts from its parent, so (1, 0, 2) on a barn at x 10 is (11, 0, 2) in
        // the world. No frame has run, yet the barn has its view by now as well.
        Assert.Equal((new Vector3(11, 0, 2), "childs", "Model"), (cow.ViewObjectWorldPosition, cow.ViewObjectTransform!.Parent!.Name, cow.ViewObjectTransform.Parent.Parent!.Name));
        Assert.Equal([barn.ViewObject!.ChildNode], barn.ViewObjectTransform!.Children[0].Children);

        // Its place is kept relative to the building, however often the views go and come.
        cow.ViewObjectDestroy();
        Assert.Equal(new(11, 0, 2), cow.ViewObjectCreate()!.Transform.Position);
    }

    [Fact]
    public void Whoever_stands_on_a_building_learns_that_it_goes_out_of_sight()
    {
        var (barn, cow) = (Build("house"), Build("tree", 1, 2));
        cow.Parent = barn;
        cow.ViewObjectCreate();
        var shown = new List<bool>();
        cow.OnThisEntityVisibility += (_, isShown) => shown.Add(isShown);
        barn.ViewObjectDestroy();
        cow.ViewObjectDestroy();
        // The barn's going already told the cow, so destroying the cow's view afterwards must not
        // tell it again.
        Assert.Equal([false], shown);
        Assert.Null(cow.GetData()[0].View);
    }

    [Fact]
    public void A_destroyed_entity_can_leave_its_view_behind()
    {
        var house = Build("house");
        Frames(3);
        var view = house.ViewObject!;
        house.Destroy(isClearing: false, removeViewObject: false);
        // The view outlives the entity but must let go of it, and the components leave their
        // controller's list all the same.
        Assert.Equal((true, null, false), (view.IsAlive(), view.Entity, house.IsAlive()));
        Assert.DoesNotContain(house.GetData()[0], house.GetData()[0].Owner.Objects);
    }
}
