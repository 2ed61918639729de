/*
 * Plays the railway station and the parcel office, which share the type EntityExportParts: goods
 * are loaded, sent off, and paid for after the trip. The constructor keeps windows shut, raises
 * the level and lets 25 seconds pass, after which the tests expect a train with open requests.
 * Fill loads a whole station without clicks, while Tap and PixelOf go through the screen. Return
 * leaves the game and comes back, and has to silence the windows again.
 */
namespace Tervik.Town.Tests.Railway;

public class RailwayTests : TownRun
{
    public RailwayTests()
    {
        Enter();
        KeepQuiet();
        Player.Current.level = 15;
        Play(25);
    }

    static EntityExportParts Station => (EntityExportParts)PlayerEntities.Current.GetEntity("railway")!;
    static EntityExportParts Office => (EntityExportParts)PlayerEntities.Current.GetEntity("parcel-office")!;
    static Train Train => (Train)Station.Vehicle!;

    [Fact]
    public void The_train_leaves_when_everything_is_loaded_and_brings_the_pay()
    {
        GameCamera.Instance.ShowInstant(Train.Transform.Position, false);
        Play(0.1);
        Assert.Equal(3, Train.Carriages.Count(carriage => carriage.IsActive));
        Assert.True(Station.Driver!.ViewObject.IsAlive());
        for (var i = 0; i < 3; i++)
        {
            // Request and carriage belong together by their index. The goods must be in the
            // storage before the click on the carriage can load them.
            Give(Station.Requests[i]);
            Click(PixelOf(Train.Carriages[i].Transform.Position + new Vector3(0, 0.5f, 0)));
            Assert.True(Station.Requests[i].IsComplete);
        }
        var coins = Count("coin");
        Tap(Station);
        Play(3);
        Assert.All(Station.Requests, order => Assert.True(order.IsComplete));
        Assert.False(Train.Available);
        Assert.False(Station.Driver.ViewObject.IsAlive());
        Assert.InRange(Station.Trips.SecondsTillArrival, 117, 120);
        Play(20);
        Tap(Station);
        Play(0.5);
        Assert.Contains("Railway station", TextsInSight());
        Press(Key.Escape);
        // Together with the 20 seconds above this is more than the 120 that the trip takes at the
        // most, so the train is back before the next tap fetches the pay.
        Play(125);
        Tap(Station);
        Assert.True(Count("coin") > coins);
        Assert.All(Station.Requests, order => Assert.False(order.IsComplete));
    }

    [Fact]
    public void A_station_that_waits_for_goods_names_them()
    {
        var (first, last) = (Station.Requests[0], Station.Requests[^1]);
        // Only the first request is loaded, so the message has to name the goods of the last one.
        Give(first);
        Station.TryCompleteRequest(first);
        Tap(Station);
        var message = Assert.Single(TextsInSight(), text => text.StartsWith("Still to load: ", StringComparison.Ordinal));
        Assert.Contains(last.Tasks[0].Name.Localize(), message);
    }

    [Fact]
    public void Nothing_grows_between_the_rails()
    {
        var track = Scenes.Find<Rails>()!.Get<Scatter>()!.Shown.ToList();
        Assert.NotEmpty(track);
        Assert.DoesNotContain(Map.Instance.Get<Scatter>()!.Shown, plant => track.Exists(piece => Vector3.Distance(piece, plant) < 0.74f));
    }

    [Fact]
    public void The_carriages_follow_each_other_as_if_they_were_chained()
    {
        Fill(Station);
        Play(2.5);
        for (var i = 0; i < 40; i++)
        {
            Play(0.1);
            // Carriages that are not in use are left out, so each distance is taken between two
            // that follow each other on the rails.
            var shown = Train.Carriages.Where(carriage => carriage.IsActive).Select(carriage => carriage.Transform.Position).ToList();
            for (var k = 1; k < shown.Count; k++)
                Assert.InRange(Vector3.Distance(shown[k - 1], shown[k]), 1.9f, 2.31f);
        }
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(5)]
    [InlineData(60)]
    public void Pay_comes_after_the_trip_however_soon_the_game_is_closed(double seconds)
    {
        // The trip lasts about two minutes, so all three times fall into it: right after loading,
        // shortly after that, and halfway.
        Fill(Station);
        Play(seconds);
        Return();
        Assert.Equal(EntityState.NONE, Station.CurrentEntityState);
        Assert.Equal(1, Station.Trips.SendCount);
        var coins = Count("coin");
        Tap(Station);
        Assert.True(Station.GotRewards);
        // Closes whatever the tap has opened, so that the next one reaches the station.
        KeepQuiet();
        Play(140);
        Tap(Station);
        Assert.True(Count("coin") > coins);
        Return();
        // Counted after the pay and a second return: another tap must not bring the same pay
        // again.
        coins = Count("coin");
        Play(20);
        Tap(Station);
        Assert.Equal(coins, Count("coin"));
    }

    [Fact]
    public void Parcels_leave_and_come_back_without_a_vehicle()
    {
        var boxes = Office.GetViewComponentsInChildren<EntityExportPartsBox>()!;
        GameCamera.Instance.ShowInstant(Office.ViewObjectWorldPosition, false);
        Play(0.1);
        foreach (var box in boxes)
        {
            Give(box.Quest!);
            Click(PixelOf(box.Transform.Position + new Vector3(0, 0.4f, 0)));
            Assert.True(box.Quest!.IsComplete);
        }
        Play(1);
        Assert.All(boxes, box => Assert.False(box.SceneObject.Find("Body/ribbon")!.IsActive));
        Play(2);
        Assert.All(boxes, box => Assert.False(IsShown(box)));
        Return(after: 100);
        // The boxes are fetched anew, because those from before the return belong to the scene
        // that was left.
        boxes = Office.GetViewComponentsInChildren<EntityExportPartsBox>()!;
        Assert.All(boxes, box => Assert.False(IsShown(box)));
        Play(270);
        Assert.All(boxes, box => Assert.True(IsShown(box)));
        var coins = Count("coin");
        Tap(Office);
        Assert.True(Count("coin") > coins);
        Play(6);
        Assert.All(boxes, box => Assert.False(box.Quest!.IsComplete));

        // Both are asked for: a box that is active may still be hidden by its animation.
        static bool IsShown(EntityExportPartsBox box) => box.SceneObject.IsActive && box.GetInChildren<Animator>()!.GetBool("IsVisible");
    }

    [Fact]
    public void Cars_wait_while_a_train_crosses_the_road()
    {
        Fill(Station);
        Play(3);
        // Skips the trip itself. The loop below then goes in small steps until the train is
        // between 0 and 14 on the Z axis, and only there the car is sent off.
        Play(Station.Trips.SecondsTillArrival);
        while (Train.Transform.Position.Z is < 0 or > 14)
            Play(0.1);
        var car = Scenes.FindAll<Car>().First();
        car.Summon();
        car.Set(new([new(-34, 0, 1.5f), new(-27, 0, 1.5f), new(-20, 0, 1.5f)], bezierPass: true));
        var nearest = float.MaxValue;
        for (var i = 0; i < 150; i++)
        {
            Play(0.1);
            foreach (var part in Train.Carriages.Where(carriage => carriage.IsActive).Select(carriage => carriage.Transform).Append(Train.Transform))
                nearest = MathF.Min(nearest, Vector3.Distance(part.Position, car.Transform.Position));
        }
        Assert.True(Train.Available);
        // The lower bound says that car and train did not touch. The upper one says that the car
        // did come near, as one that stayed far away would prove nothing.
        Assert.InRange(nearest, 1.6f, 10);
    }

    [Fact]
    public void Whoever_is_in_a_hurry_pays_gems()
    {
        Fill(Station);
        Play(10);
        var gems = Count("gem");
        Tap(Station);
        Play(0.5);
        // The button is found by its text, which is the price in gems.
        Click("2");
        Assert.Equal(gems - 2, Count("gem"));
        Play(12);
        Assert.True(Station.IsVehicleAvailible);
    }

    static void Fill(EntityExportParts station)
    {
        foreach (var order in station.Requests)
        {
            // Goods first, as the request is completed with what the storage holds.
            Give(order);
            station.TryCompleteRequest(order);
        }
    }

    /// <summary>Nothing opens by itself.</summary>
    static void KeepQuiet()
    {
        GUIManager.CloseAllWindows(forced: true);
        // Refuses all windows but dialogs and progress windows, since one that came up by itself
        // would catch the clicks meant for the town.
        WindowBase.CanOpenGlobal += window => window is UIDialog or UIProgressInterface;
    }

    void Return(double after = 0)
    {
        ComeBack(after);
        KeepQuiet();
    }

    static void Give(QuestInfo order)
    {
        foreach (var task in order.Tasks)
            PlayerItems.Current.AddItem(task, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    void Tap(EntityBase building)
    {
        // The building must be in view, and the view brought up to date by a short Play, before
        // its place in the world can be turned into a pixel.
        GameCamera.Instance.ShowInstant(building.ViewObjectWorldPosition, false);
        Play(0.1);
        Click(PixelOf(building.ViewObjectWorldPosition + new Vector3(-0.8f, 1, 0)));
    }
}
