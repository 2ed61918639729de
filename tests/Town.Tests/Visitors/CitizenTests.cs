/*
 * Drives the six citizens of a town through their rounds: they go into buildings and come out, ask
 * for goods at level 3, talk when tapped and set out again once an order has ended. Each test
 * enters the town, plays some seconds so that citizens are about, and then reads or changes them
 * directly. The seconds given to Play decide what can have happened by the next assertion.
 */
namespace Tervik.Town.Tests.Visitors;

public class CitizenTests : TownRun
{
    /// <summary>
    /// Copied anew at each read, so a count taken before Play says nothing about the one after it.
    /// </summary>
    static List<EntityCitizen> Asking => [.. EntityCitizen.CurrentCustomers];

    [Fact]
    public void Citizens_ask_for_things_from_a_level_on_and_one_after_the_other()
    {
        Enter();
        Play(30);
        Assert.Empty(Asking);
        Player.Current.level = 3;
        // One citizen after the other gets an order, so six waiting times are enough for all six,
        // with 30 seconds to spare.
        Play(6 * EntityCitizen.QuestWaitTime + 30);
        Assert.Equal(6, Asking.Count);
        var glad = Asking[0];
        Assert.True(glad.TryCompleteQuest());
        // Five seconds short of the waiting time the place is still empty; the ten seconds that
        // follow pass the mark by five.
        Play(EntityCitizen.QuestWaitTime - 5);
        Assert.Equal(5, Asking.Count);
        Play(10);
        Assert.Equal(6, Asking.Count);
    }

    [Fact]
    public void A_citizen_goes_in_and_comes_out_again_but_not_with_an_order()
    {
        Enter();
        Play(30);
        var citizens = EntityCitizen.Citizens;
        var wasIn = new HashSet<EntityCitizen>();
        // Looks once a second for two minutes. Who has no living view object at that moment counts
        // as being inside.
        for (var i = 0; i < 120; i++, Play(1))
            wasIn.UnionWith(citizens.Where(citizen => !citizen.ViewObject.IsAlive()));
        Assert.True(wasIn.Count > 3);
        Player.Current.level = 3;
        citizens.ForEach(citizen => citizen.GiveQuest(null));
        Play(25);
        Assert.All(citizens, citizen => Assert.True(citizen.ViewObject.IsAlive()));
    }

    [Fact]
    public void Nobody_stays_in_for_good_because_somebody_stands_before_the_door()
    {
        Enter();
        Play(20);
        var citizens = EntityCitizen.Citizens;
        for (var i = 0; i < 60 && citizens.TrueForAll(citizen => citizen.ViewObject.IsAlive()); i++)
            Play(1);
        var guest = citizens.Find(citizen => !citizen.ViewObject.IsAlive())!;
        var inTheWay = citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        inTheWay.CurrentEntityState = EntityState.IDLE;
        // Puts an idle citizen right on the spot before the entrance through which the guest has
        // to come out.
        inTheWay.ViewObjectWorldPosition = guest.Target!.GetData<ComponentMapObjectData>()!.PreEntrancePosition();
        for (var i = 0; i < 35 && !guest.ViewObject.IsAlive(); i++)
            Play(1);
        Assert.True(guest.ViewObject.IsAlive());
    }

    [Fact]
    public void Everybody_is_back_after_a_visit_to_a_friend()
    {
        Enter();
        Play(30);
        Assert.Equal(6, EntityCitizen.Citizens.Count);
        // Loading another player stands for the visit, and loading Player.Current afterwards
        // brings the own town back.
        Player.Create().Load(new() { ["lvl"] = "5" });
        Play(5);
        Player.Current.Load();
        Play(35);
        Assert.Equal(6, PlayerEntities.Current.GetEntities<EntityCitizen>().Count);
    }

    [Fact]
    public void A_citizen_without_an_order_says_hello()
    {
        Enter();
        Play(20);
        var citizen = EntityCitizen.Citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        citizen.map.OnObjectSelect();
        Play(0.5);
        Assert.False(GUIManager.IsWindowOpened<UIMobsInterface>());
        Assert.Contains($"{citizen.name}_info".Localize(), UIProbe.Texts(Assert.Single(BubbleDialog.Opened).SceneObject));
    }

    [Fact]
    public void Nobody_repeats_himself_before_he_has_said_all_he_knows()
    {
        Enter();
        Play(20);
        var citizen = EntityCitizen.Citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        var heard = new List<string>();
        // Six taps against five lines: the first five must differ, and the sixth must begin again
        // with the first.
        for (var i = 0; i < 6; i++)
        {
            citizen.map.OnObjectSelect();
            Play(0.5);
            heard.Add(Assert.Single(UIProbe.Texts(Assert.Single(BubbleDialog.Opened).SceneObject)));
            // A click into the corner, away from the citizen, takes the bubble away, so that the
            // next round finds a single one.
            Click(new Vector2(3, 3));
            Play(1);
        }
        Assert.Equal(5, heard.Distinct().Count());
        Assert.Equal(heard[0], heard[5]);
    }

    [Fact]
    public void Whoever_can_t_walk_now_sets_out_later_and_never_for_what_is_gone()
    {
        Enter();
        Play(20);
        var citizen = EntityCitizen.Citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        Player.Current.level = 3;
        citizen.GiveQuest(null);
        var walker = citizen.GetViewComponent<TownUnit>()!;
        walker.IsEnabled = false;
        citizen.StartMoving(null);
        Assert.False(walker.IsMoving);
        walker.IsEnabled = true;
        // Nobody calls StartMoving again here: the citizen himself has to try once more within 1.2
        // seconds.
        Play(1.2);
        Assert.True(walker.IsMoving);
        var gone = citizen.Target!;
        gone.Destroy(isClearing: false, removeViewObject: true);
        // Asks for a new target thirty times, so that a destroyed one that turns up only now and
        // then is noticed too.
        for (var i = 0; i < 30; i++)
        {
            citizen.StartMoving(null);
            Assert.NotSame(gone, citizen.Target);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_was_served_walks_on_and_whoever_was_not_does_so_after_a_dance(bool isServed)
    {
        Enter();
        Play(20);
        Player.Current.level = 3;
        Play(1);
        var citizen = EntityCitizen.Citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        citizen.GiveQuest(null);
        var window = GUIManager.GetWindow<UIMobsInterface>()!;
        // A new level brings more than visitors.
        GUIManager.CloseAllWindows(forced: true);
        Assert.True(window.Open(citizen));
        Play(1);
        // Both cases get the goods, so that only the button pressed makes the difference.
        foreach (var line in citizen.Quest!.Tasks)
            PlayerItems.Current.AddItem(line, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        if (isServed)
            window.TrySell();
        else
            window.CancelQuest();
        Assert.Null(citizen.Quest);
        var place = citizen.ViewObjectWorldPosition;
        Play(4);
        // After four seconds only the served one has left his place; after nine the other has
        // finished his dance and moved too.
        Assert.Equal(isServed, place != citizen.ViewObjectWorldPosition);
        Play(5);
        Assert.NotEqual(place, citizen.ViewObjectWorldPosition);
    }
}
