/*
 * Watches those who live or work on land that is not yet open: roaming animals, the worker who
 * clears bought land and the mower. The tests unlock areas through AreaManager and reload with
 * ComeBack, then look the entities up again to see who has stayed, moved or gone.
 */
namespace Tervik.Town.Tests.Land;

public class DwellerTests : TownRun
{
    static List<EntityAreaAnimal> Animals => PlayerEntities.Current.GetEntities<EntityAreaAnimal>();

    [Fact]
    public void Animals_roam_land_for_sale_and_move_on_when_it_is_cleared()
    {
        Enter();
        PlayerItems.Current.AddItem(Item.CoinID, 5000, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Player.Current.level = 3;
        Play(1);
        // No two of the three animals may share both kind and area.
        Assert.Equal(3, Animals.Select(animal => (animal.EntityData, animal.Area)).Distinct().Count());
        var places = Animals.ConvertAll(animal => animal.ViewObjectWorldPosition);
        Play(15);
        Assert.All(Animals.Zip(places), moved => Assert.NotEqual(moved.Second, moved.First.ViewObjectWorldPosition));
        // The first land is opened at once, which frightens whoever lives there away.
        var animal = Animals[0];
        animal.Area!.TryUnlock();
        Play(1);
        Assert.True(animal.IsDestroyed);
        // All other takes its time.
        animal = Animals[0];
        var before = animal.Area!;
        before.TryUnlock();
        Assert.True(before.IsClearing);
        // The animal must change its area during TryUnlock itself, as no time is played in
        // between.
        Assert.NotSame(before, animal.Area);
        Assert.True(animal.Area!.EnabledForOpen);

        ComeBack();
        Play(1);
        Assert.Equal(3, Animals.Count);
    }

    [Fact]
    public void A_worker_clears_bought_land_until_it_is_done()
    {
        Enter();
        PlayerItems.Current.AddItem(Item.CoinID, 5000, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        AreaManager.GetArea(2)!.TryUnlock();
        // Area 2 is opened at once as the first land, so the worker is expected on area 6.
        AreaManager.GetArea(6)!.TryUnlock();
        Play(1);
        Assert.Same(AreaManager.GetArea(6), Worker());
        ComeBack();
        Play(1);
        Assert.Same(AreaManager.GetArea(6), Worker());
        Play(40);
        Assert.Null(Worker());

        // The pattern matches a list of exactly one, so null means that there is no worker or more
        // than one.
        static Area? Worker() => PlayerEntities.Current.GetEntities<EntityAreaCleaner>() is [var only] ? AreaManager.FindArea(only.ViewObjectPosition) : null;
    }

    [Fact]
    public void A_mower_offers_the_land_on_which_he_works_and_is_gone_for_good_when_it_is_open()
    {
        Enter();
        var asked = new List<Area>();
        AreaManager.OnAreaSelected += asked.Add;
        Thing("scythe-man").OnTap();
        var land = AreaManager.GetArea(10)!;
        Assert.Same(land, Assert.Single(asked));
        ComeBack();
        Assert.NotNull(PlayerEntities.Current.GetEntity("scythe-man"));
        // Opens the land without a purchase; until then the mower has to survive a reload.
        AreaManager.GetArea(10)!.Deserialize();
        Play(1);
        Assert.Null(PlayerEntities.Current.GetEntity("scythe-man"));
        ComeBack();
        Assert.Null(PlayerEntities.Current.GetEntity("scythe-man"));
    }
}
