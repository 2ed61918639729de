namespace Tervik.World.Tests.Entities;

public class TownTests : Village
{
    [Fact]
    public void A_town_is_the_same_after_the_game_was_closed()
    {
        Open();
        Assert.Equal(["stump", "tree"], Names);
        var house = Build("house", 3, 4);
        house.CurrentEntityState = EntityState.PRODUCE;
        Frames(11);

        Reopen();
        Assert.Equal(["stump", "tree", "house"], Names);
        house = Town.GetEntity("house")!;
        Assert.IsType<TestHouse>(house);
        Assert.Equal((EntityState.PRODUCE, 20), (house.CurrentEntityState, house.ID));
        Assert.Equal(1, house.GetData<ComponentTickerData>()!.Saved);
        Assert.Equal("house", house.ViewGameObject!.Name);
    }

    [Fact]
    public void What_was_hidden_appears_when_its_hider_is_gone()
    {
        Open();
        Town.GetEntity("stump")!.Destroy(isClearing: false, removeViewObject: true);
        Assert.Equal(["tree", "spring"], Names);

        Reopen();
        Assert.Equal(["spring", "tree"], Names);
    }
}
