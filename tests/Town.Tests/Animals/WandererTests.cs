/*
 * Checks that free-roaming sheep leave ground that gets built on, both at once and after a reload,
 * and that they do not search without pause when the map is full.
 */
namespace Tervik.Town.Tests.Animals;

public class WandererTests : TownRun
{
    /// <summary>
    /// Not each wanderer has to be an animal, so those without an Animal component are filtered
    /// out.
    /// </summary>
    static List<Unit> Sheep => Scenes.FindAll<Wanderer>().ConvertAll(wanderer => wanderer.Get<Unit>()!).FindAll(unit => unit.Get<Animal>() != null);

    [Fact]
    public void Sheep_make_room_for_a_building_at_once()
    {
        Enter();
        Player.Current.level = 3;
        Buy("bakery", new(9, 0, 8));
        Assert.Same(Thing("bakery"), Map.Instance[new Vector3(9, 0, 8)]!.GetObject());
        Play(3);
        Assert.Equal(2, Sheep.Count);
        Assert.All(Sheep, one => Assert.Null(Map.Instance[one.Transform.Position]!.GetObject()));
    }

    [Fact]
    public void Nobody_who_comes_back_finds_sheep_on_a_field_in_their_meadow()
    {
        Enter();
        Player.Current.level = 3;
        EntityBase.Create(EntityDatabase.Instance["field"], new(9, 0, 8), 0, PlayerEntities.Current);
        Player.Current.Save(forced: true);
        ComeBack();
        Play(5);
        Assert.All(Sheep, one => Assert.Null(Map.Instance[one.Transform.Position]!.GetObject()));
    }

    [Fact]
    public void Sheep_that_have_no_ground_left_rest_where_they_are()
    {
        Enter();
        // Puts 33 by 33 trees, 1089 in all, on the tile centres from -15.5 to 16.5.
        for (var x = -16; x < 17; x++)
            for (var z = -16; z < 17; z++)
                EntityBase.Create(EntityDatabase.Instance["spruce"], new(x + 0.5f, 0, z + 0.5f))!.ViewObjectCreate();
        var tries = 0;
        Sheep.ForEach(one => one.OnStop += _ => tries++);
        Play(10);
        // For two sheep in 10 seconds, 20 stops means about one per second each; retrying on each
        // frame would go far beyond it.
        Assert.InRange(tries, 0, 20);
    }
}
