/*
 * Exercises the bakery from the drag that queues a bread to the click that takes it out. The
 * constructor raises the player's level, builds one bakery and lets a moment pass, so each test
 * starts with an empty queue. Some tests go through the screen with Tap, Click and Drag; others
 * set the queue or the drop directly through jobs and then look at stock, jobs and bubbles.
 */
namespace Tervik.Town.Tests.Workshops;

public class WorkshopTests : SweepRun
{
    readonly EntityBusiness bakery;

    public WorkshopTests()
    {
        Player.Current.level = 2;
        bakery = (EntityBusiness)EntityBase.Create(EntityDatabase.Instance["bakery"], new(9, 0, 6))!;
        Play(1);
    }

    [Fact]
    public void Bread_is_pulled_out_of_the_strip_baked_and_taken_out_of_its_bubble()
    {
        Tap(bakery);
        Bake();
        Bake();
        // A bread takes 2 wheat out of the 12 in stock: 12 - 2 * 2 = 8.
        Assert.Equal((8, 2), (Count("wheat"), bakery.jobs.GetJobs().Count));
        // Long enough for one bread but not for two, so the second job is still in the queue
        // below.
        Play(31);
        Click(new Vector2(300, 560));
        var bubble = Bubbles.GetBubbles<BubbleIcon>(bakery.BubbleNode, true)[0];
        var place = Camera.Main!.WorldToScreen(bubble.Transform.Position);
        Click(new Vector2(place.X, place.Y));
        Play(1);
        Assert.Equal(1, Count("bread"));
        Assert.Single(bakery.jobs.GetJobs());
        Play(31);
        Assert.Single(Bubbles.GetBubbles<BubbleIcon>(bakery.BubbleNode, true));
    }

    [Fact]
    public void The_button_that_hurries_a_workshop_is_known_as_one()
    {
        Tap(bakery);
        Assert.False(UISpeedUpButton.GotTarget(true, bakery));
        Bake();
        Assert.True(UISpeedUpButton.GotTarget(true, bakery));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(40, true)]
    public void The_time_that_a_monument_saves_is_told_once_it_is_a_second(int monuments, bool isTold)
    {
        for (var i = 0; i < monuments; i++)
            EntityBase.Create(EntityDatabase.Instance["monument-bread"], Vector3.Zero)!.OnBuild();
        Tap(bakery);
        Bake();
        // What one monument saves stays under a second and is left out; forty add up to enough for
        // a text with a minus.
        Assert.Equal(isTold, TextsInSight().Any(text => text.StartsWith('-')));
    }

    [Fact]
    public void What_a_nearly_full_barn_still_takes_is_seen_and_counted()
    {
        for (var i = 0; i < 2; i++)
            bakery.jobs.AddJob(The("bread"));
        Play(61);
        var barn = PlayerItems.Current.GetStorage(The("bread").ID);
        // Planks take up all the room the barn has left, size minus current amount.
        PlayerItems.Current.AddItem(The("plank").ID, barn.Size.Value - barn.CurrentAmount, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        bakery.TryCollect(bakery.GetDrop()[0]);
        Play(6);
        Assert.Equal((1, 1), (Count("bread"), bakery.GetDrop().Length));
        Assert.StartsWith($"{PlayerItems.Current.Experience.Count}/", TextsInSight("Experience").First());
    }

    [Fact]
    public void Seven_products_float_side_by_side_and_never_under_the_counters()
    {
        Player.Current.level = 12;
        bakery.jobs.SetDrop(bakery.jobs.RecipeList.ConvertAll(recipe => new EntityDrop(recipe)));
        FactoryBubbleCreator.ValidateBubbles(bakery);
        // First in the middle of the screen, then just below its upper edge.
        foreach (var height in new[] { 0.5f, 0.85f })
        {
            GameCamera.Instance.ShowInstant(bakery.ViewObjectWorldPosition, false);
            // The way in the world from the middle of the screen to the wanted height. Moving the
            // camera back by it makes the bakery appear at that height; at 0.5 the way is zero and
            // the camera stays.
            var way = GameCamera.PointScreen2World(Screen.Size * new Vector2(0.5f, height)) - GameCamera.PointScreen2World(Screen.Size / 2);
            GameCamera.Instance.ShowInstant(bakery.ViewObjectWorldPosition - way, false);
            Play(2);
            var places = Bubbles.GetBubbles<BubbleIcon>(bakery.BubbleNode, true).ConvertAll(bubble => PixelOf(bubble.Transform.Position));
            Assert.Equal(bakery.jobs.RecipeList.Count, places.Count);
            Assert.All(places, place => Assert.DoesNotContain(places, other => other != place && Vector2.Distance(place, other) < 40));
            // Y grows upwards here, so the highest bubble has to keep 100 pixels clear of the
            // upper edge.
            Assert.InRange(places.Max(place => place.Y), 0, Screen.Size.Y - 100);
        }
    }

    [Fact]
    public void A_full_queue_takes_nothing()
    {
        var recipe = bakery.jobs.RecipeList[0];
        while (bakery.StartJob(recipe)) { }
        Assert.Equal(3, bakery.jobs.GetJobs().Count);
        // The fourth call is refused and must not take wheat: 12 - 3 * 2 = 6.
        Assert.Equal(6, Count("wheat"));
    }

    [Fact]
    public void What_was_bought_for_a_queue_that_filled_up_meanwhile_comes_back()
    {
        var recipe = bakery.jobs.RecipeList[0];
        Spend("wheat");
        bakery.StartJob(recipe);
        Play(0.5);
        // The queue fills up while the offer to buy is still open. The 2 wheat for one bread then
        // have no job to go into and stay in stock.
        for (var i = 0; i < 3; i++)
            bakery.jobs.AddJob(recipe);
        Click("Buy");
        Assert.Equal((2, 3), (Count("wheat"), bakery.jobs.GetJobs().Count));
    }

    [Fact]
    public void Gems_finish_the_running_job_and_open_another_place()
    {
        Tap(bakery);
        Bake();
        var gems = Count("gem");
        Click(UIProbe.PixelOf(UIProbe.Find("Speed up", GUIManager.GetWindow<UIFactory>()!.SceneObject)!));
        Play(0.5);
        Assert.Equal(gems - 1, Count("gem"));
        Assert.True(bakery.IsReady());
        Click(UIProbe.PixelOf(UIProbe.Find("Buy", GUIManager.GetWindow<UIFactory>()!.SceneObject)!));
        // One gem hurried the job and ten opened the place, 11 together.
        Assert.Equal((3, gems - 11), (bakery.jobs.GetQueueSlots(), Count("gem")));
    }

    [Fact]
    public void Tapping_a_workshop_with_something_ready_collects_it()
    {
        bakery.jobs.SetDrop([new(bakery.jobs.RecipeList[0])]);
        Tap(bakery);
        Assert.Equal(1, Count("bread"));
        Assert.False(GUIManager.IsWindowOpened<UIFactory>());
    }

    [Fact]
    public void Two_products_that_look_alike_have_a_bubble_each_which_gives_what_waits_by_then()
    {
        The("pie").Icon = The("bread").Icon;
        bakery.jobs.SetDrop([new(The("bread"), 1), new(The("pie"), 1)]);
        FactoryBubbleCreator.ValidateBubbles(bakery);
        var bubbles = Bubbles.GetBubbles<BubbleIcon>(bakery.BubbleNode, true);
        Assert.Equal(2, bubbles.Count);
        // The drop is replaced in the opposite order while the old bubbles stay in hand. Clicking
        // both must still give each product once.
        bakery.jobs.SetDrop([new(The("pie"), 1), new(The("bread"), 1)]);
        Play(1);
        foreach (var bubble in bubbles)
            Click(PixelOf(bubble.Transform.Position));
        Play(1);
        Assert.Equal((1, 1), (Count("bread"), Count("pie")));
    }

    /// <summary>
    /// Needs the bakery's window open, since the bread is dragged from there; callers tap the
    /// bakery first.
    /// </summary>
    void Bake()
    {
        Drag(UIProbe.PixelOf(UIFeedBase.GetItemObject(The("bread"), false)!), new(640, 400));
        Play(0.3);
    }
}
