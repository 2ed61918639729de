/*
 * Drives a Vehicle along a BezierPath, from the far end to its parking place and out and back
 * again. The constructor has Make build a car with nodes at x 10, 5 and 0, and the tests give it
 * orders and step Frames before they read its state. Make ties OnReturnEvent to Returns, which so
 * counts the arrivals that raise that event.
 */
namespace Tervik.World.Tests.Vehicles;

public class VehicleTests : FreshRun
{
    static readonly Vector3 far = new(10, 0, 0), parking = Vector3.Zero;

    readonly Car car;

    public VehicleTests() => car = Make(far, new(5, 0, 0), parking);

    [Fact]
    public void It_arrives_parks_leaves_and_comes_back_by_itself()
    {
        Assert.Equal(far, car.Transform.Position);
        car.Send();
        Assert.False(car.IsMoving);
        car.Summon();
        Frames(1);
        Assert.False(car.Colliders[0].IsEnabled);
        Frames(40);
        Assert.Equal(parking, Rounded);
        Assert.True(car.Available && car.Colliders[0].IsEnabled);

        car.Send();
        Frames(10);
        Assert.True(car.IsGoingOut && car.IsMoving && !car.Available);
        Frames(15);
        Assert.False(car.IsGoingOut);
        Frames(40);
        // Two arrivals are counted: the one after Summon and the return after Send, which needs no
        // second Summon.
        Assert.Equal((parking, true, 2), (Rounded, car.Available, car.Returns));
    }

    [Fact]
    public void Parked_at_once_it_stays_where_it_is_also_in_the_middle_of_a_trip()
    {
        car.Summon();
        Frames(5);
        car.SummonInstant();
        Frames(40);
        // SummonInstant does not raise OnReturnEvent, so Returns stays 0, and the 40 frames show
        // that the interrupted trip does not go on.
        Assert.Equal((parking, true, 0), (Rounded, car.Available, car.Returns));
        Assert.False(car.IsMoving);
    }

    [Fact]
    public void It_starts_and_stops_gently_where_it_parks()
    {
        // At half the time the value is already past the middle, so the curve is not symmetric.
        Assert.Equal(0.655f, car.EaseFunc(0, 1, 0.5f), 0.001f);
        Assert.Equal((0, 1), (car.EaseFunc(0, 1, 0), car.EaseFunc(0, 1, 1)));
    }

    [Fact]
    public void A_hurry_lasts_for_one_trip()
    {
        car.SpeedFast = 50;
        car.SpeedUp();
        Frames(6);
        Assert.True(car.Available);
        Assert.False(car.IsSpeedUp);
    }

    [Fact]
    public void A_path_of_a_single_place_or_without_length_is_driven_too()
    {
        // Both paths have length 0, where a division by the length would spoil the position.
        foreach (var places in new[] { new[] { parking }, [parking, parking] })
        {
            var standing = Make(places);
            standing.Summon();
            Frames(5);
            Assert.True(standing.Available);
            Assert.Equal(parking, standing.Transform.Position);
        }
    }

    [Fact]
    public void Without_a_path_it_complains_and_stays()
    {
        var lost = new SceneObject("lost").Add<Car>();
        Assert.Equal(["Path is null for lost"], TakeErrors());
        lost.Summon();
        lost.SummonInstant();
        Frames(5);
        Assert.Equal(Vector3.Zero, lost.Transform.Position);
    }

    Vector3 Rounded => Vector3.Round(car.Transform.Position * 10) / 10;

    static Car Make(params Vector3[] places)
    {
        var path = new SceneObject("path");
        var nodes = Array.ConvertAll(places, place => new SceneObject("node", path.Transform) { Transform = { Position = place } }.Transform);
        // The path is checked as soon as a Car is added to an object that is on, so this one stays
        // off until PathIn and Nodes are set.
        var thing = new SceneObject("car") { IsOn = false };
        thing.Add<BoxCollider>();
        var made = thing.Add<Car>();
        made.PathIn = path.Add<BezierPath>();
        made.PathIn.Nodes = nodes;
        made.OnReturnEvent += () => made.Returns++;
        thing.IsOn = true;
        return made;
    }

    sealed class Car : Vehicle
    {
        public int Returns { get; set; }
    }
}
