/*
 * Checks that plants vanish under a building's floor and return once it is destroyed, by counting
 * the scattered plants around one place before, during and after.
 */
namespace Tervik.Town.Tests.Landscape;

public class PavingTests : TownRun
{
    [Fact]
    public void Grass_gives_way_to_a_floor_and_comes_back_when_it_is_gone()
    {
        Enter();
        var place = new Vector3(10, 0, 6);
        var before = CountAround(place);
        // With nothing growing here at first, the zero below would prove nothing.
        Assert.NotEqual(0, before);

        var observatory = EntityBase.Create(EntityDatabase.Instance["observatory"], place)!;
        Play(0.5);
        Assert.Equal(0, CountAround(place));

        observatory.Destroy(isClearing: false, removeViewObject: true);
        Play(0.5);
        Assert.Equal(before, CountAround(place));
    }

    /// <summary>What grows so near to a place that the observatory's floor covers it.</summary>
    static int CountAround(Vector3 place) =>
        Map.Instance.Get<Scatter>()!.Shown.Count(spot => Vector3.Distance(spot, place) < 1.7f);
}
