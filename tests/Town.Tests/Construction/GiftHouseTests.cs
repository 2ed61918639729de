/*
 * Opens the tent that stands in a new town, checks its reward and looks for the house after coming
 * back.
 */
namespace Tervik.Town.Tests.Construction;

public class GiftHouseTests : TownRun
{
    [Fact]
    public void A_new_player_opens_a_tent_with_a_present_and_finds_it_again()
    {
        Enter();
        var (coins, exp) = (Count("coin"), Count("exp"));
        var tent = Assert.IsType<EntityBuilder>(PlayerEntities.Current.GetEntity("gift-house"));
        tent.GetData<ComponentMapObjectData>()!.OnObjectSelect();
        Play(2);
        Assert.Equal((coins + 50, exp + 5), (Count("coin"), Count("exp")));
        ComeBack();
        // Single also rules out that tent and house both remain.
        Assert.IsNotType<EntityBuilder>(Assert.Single(PlayerEntities.Current.GetEntities(EntityDatabase.Instance["gift-house"])));
    }
}
