/*
 * Checks two questions about production: which entities have recipes that make or use an item,
 * answered by ComponentJobQueue, and whether the item can be made right now, answered by
 * PlayerEntities. The second depends on the buildings in town, so the tests build, remove, reload
 * and repair, and put the question again through Ask.
 */
namespace Tervik.World.Tests.Production;

public class ProducerTests : Workshops
{
    static ComponentJobQueue Queues => ComponentJobQueue.Instance;

    [Fact]
    public void It_is_known_who_makes_what()
    {
        Assert.Equal(["mill", "bakery"], Queues.GetProducers(The("bread").ID)!.Select(data => data.Name));
        Assert.Equal("mill", Queues.GetProducer(The("flour").ID)!.Name);
        Assert.Null(Queues.GetProducers(The("exp").ID));
        // The exp recipe has a time of -1. It makes the mill a user but no producer, and it is
        // absent from GetProduced below.
        Assert.Equal("mill", Assert.Single(Queues.GetUsers(The("exp").ID)).Name);
        Assert.Equal(["flour", "bread"], Queues.GetProduced(10)!.Select(item => item.Name));
        Assert.Null(Queues.GetProduced(99));
        Assert.Equal(3, The("flour").GetRecipe(Queues.GetProducer(The("flour").ID))!.Components[0].Count);
        Assert.Equal("mill", ItemDescription.GetParentEntry!(The("flour").ID)!.Name);
    }

    [Fact]
    public void An_item_can_be_made_while_somebody_who_makes_it_is_in_town()
    {
        // No recipe makes cake, and being the bakery's bonus does not count; bread has recipes but
        // no workshop in town yet.
        Assert.Equal((ProduceableResult.Unknown, ProduceableResult.Unavailable), (Ask("cake"), Ask("bread")));
        var (mill, bakery) = (Build("mill"), Build("bakery"));
        Assert.Equal((ProduceableResult.Available, ProduceableResult.Available), (Ask("flour"), Ask("bread")));
        Remove(mill);
        Assert.Equal((ProduceableResult.Unavailable, ProduceableResult.Available), (Ask("flour"), Ask("bread")));
        Remove(bakery);
        Assert.Equal(ProduceableResult.Unavailable, Ask("bread"));
    }

    [Fact]
    public void A_building_site_makes_nothing_but_the_building_does()
    {
        Assert.Equal(ProduceableResult.Unavailable, Ask("flour"));
        var site = Build("tree");
        // The tree now carries the mill's data without being a mill. It must neither count here
        // nor be subtracted when it is removed, or the real mill would seem to be missing.
        site.EntityData = EntityDatabase.Instance["mill"]!;
        Assert.Equal(ProduceableResult.Unavailable, Ask("flour"));
        Build("mill");
        Remove(site);
        Assert.Equal(ProduceableResult.Available, Ask("flour"));
    }

    [Fact]
    public void Nobody_is_counted_twice_when_a_town_is_loaded_anew()
    {
        Build("bakery");
        Build("mill");
        Assert.Equal(ProduceableResult.Available, Ask("flour"));
        Load(Saved);
        // Each building is removed once. Had loading counted them a second time, a remainder would
        // keep the answers at Available.
        Remove(Town.GetEntity("mill")!);
        Remove(Town.GetEntity("bakery")!);
        Assert.Equal((ProduceableResult.Unavailable, ProduceableResult.Unavailable), (Ask("flour"), Ask("bread")));
    }

    [Fact]
    public void What_is_broken_makes_nothing_until_it_is_repaired()
    {
        var ruin = (Ruin)Build("ruin");
        Assert.Equal(ProduceableResult.Unavailable, Ask("coin"));
        // Nothing is rebuilt or reloaded here, so the answer has to change through the repair
        // itself.
        ruin.Repair();
        Assert.Equal(ProduceableResult.Available, Ask("coin"));
        Remove(ruin);
        Assert.Equal(ProduceableResult.Unavailable, Ask("coin"));
    }

    static ProduceableResult Ask(string item) => PlayerEntities.Current.IsProduceable(The(item));
}
