/*
 * Watches people and cars in the running town. Time is moved on in steps of 0.1 seconds, and
 * positions or states are read after each step, so that brief collisions and changes aren't
 * missed. The last test steps in itself: it puts a citizen in a truck's way and later aside.
 */
namespace Tervik.Town.Tests.People;

public class LifeTests : TownRun
{
    [Fact]
    public void People_walk_about_and_through_nothing()
    {
        Enter();
        Play(30);
        var citizens = EntityCitizen.Citizens;
        Assert.True(citizens.Count >= 6);
        // As many models as citizens, so no two look alike.
        Assert.Equal(citizens.Count, citizens.Select(citizen => citizen.EntityData.prefab!.Root.Get<ModelRenderer>()!.Model).Distinct().Count());
        var seen = citizens.ToDictionary(citizen => citizen, _ => new HashSet<Node?>());
        // 1000 steps of 0.1 make 100 seconds of walking.
        for (var i = 0; i < 1000; i++)
        {
            Play(0.1);
            // Some are in their houses.
            var people = citizens.FindAll(citizen => citizen.ViewObject.IsAlive());
            foreach (var citizen in people)
            {
                var node = Map.Instance[citizen.ViewObjectWorldPosition];
                // A citizen may be off the grid, where the node is null, but never on a node that
                // holds an object.
                Assert.Null(node?.GetObject());
                Assert.All(people, other => Assert.False(other != citizen && Vector3.Distance(other.ViewObjectWorldPosition, citizen.ViewObjectWorldPosition) < 0.25f));
                seen[citizen].Add(node);
            }
        }
        // More than three different nodes each, so nobody just stands about.
        Assert.All(seen.Values, nodes => Assert.True(nodes.Count > 3));
    }

    [Fact]
    public void Cars_come_stop_and_leave()
    {
        Enter();
        var car = Vehicle.Vehicles[typeof(Car)];
        var heard = new List<string>();
        var before = "";
        for (var i = 0; i < 3000 && heard.Count < 6; i++)
        {
            Play(0.1);
            // Asked in this order because a hidden car is away whatever its other flags say; what
            // is neither parked nor leaving must be coming.
            var now = !car.SceneObject.Find("Body")!.IsOn ? "away" : car.Available ? "parked" : car.IsGoingOut ? "leaving" : "coming";
            if (now != before)
                heard.Add(before = now);
        }
        // Watching may begin in the middle of a round, so everything before the first "coming" is
        // skipped.
        Assert.Equal("coming parked leaving away", string.Join(' ', heard.SkipWhile(state => state != "coming").Take(4)));
    }

    [Fact]
    public void A_car_waits_for_whoever_is_on_the_road()
    {
        Enter();
        var truck = Scenes.Active.Roots.First(thing => thing.Name == "Traffic").Find("Truck")!.Get<Car>()!;
        Play(4);
        var citizen = EntityCitizen.Citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        // Stopped first, or the citizen would walk off from the place given below.
        citizen.StopMoving();
        var walker = citizen.GetViewComponent<TownUnit>()!;
        walker.Transform.Position = new(1.5f, 0, 10);
        truck.Summon();
        // The truck comes from higher Z, so below 12.2 it is close to the walker at 10.
        Wait(() => truck.Transform.Position.Z is > 0 and < 12.2f);
        var place = truck.Transform.Position;
        Play(1.5);
        // It has come to a halt before the walker.
        Assert.InRange(Vector3.Distance(place, truck.Transform.Position), 0, 1);
        // It halts in front of the walker, neither touching nor far off.
        Assert.InRange(truck.Transform.Position.Z - walker.Transform.Position.Z, 0.8f, 2.5f);
        // Two units aside the road is free, and the truck must drive on by itself.
        walker.Transform.Position = new(3.5f, 0, 10);
        Play(8);
        Assert.True(truck.Available);

        // Gives up silently after 30 seconds; the assertions that follow then fail.
        void Wait(Func<bool> isSo)
        {
            for (var i = 0; i < 300 && !isSo(); i++)
                Play(0.1);
        }
    }
}
