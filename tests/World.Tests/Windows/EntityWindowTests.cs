/*
 * Checks which window opens for an entity, through a tap, a direct call or the queue. The
 * constructor puts Homes and Sheds on a canvas and then gives EntityGUIManager one link by entity
 * and two by category. Homes writes down the name of the entity at each opening, so tests can tell
 * what it was opened for and how often. Lost has a link but no object on the canvas, which gives
 * the case of a missing window.
 */
namespace Tervik.World.Tests.Windows;

public class EntityWindowTests : Grid.MapRun
{
    readonly EntityGUIManager manager;

    public EntityWindowTests()
    {
        var canvas = SceneObject.NewRect("Canvas").Add<Canvas>();
        SceneObject.NewRect("Homes", canvas.Transform).Add<Homes>();
        SceneObject.NewRect("Sheds", canvas.Transform).Add<Sheds>();
        canvas.SceneObject.Add<GUIManager>();
        Frames(3);
        // The object is off while the links are filled in, so the manager first runs with all of
        // them in place.
        manager = new SceneObject("links") { IsOn = false }.Add<EntityGUIManager>();
        manager.EntityLinks = [new() { Entity = EntityDatabase.Instance["shed"], Type = new(typeof(Sheds)) }];
        manager.CategoryLinks = [Link("Houses", typeof(Homes)), Link("Animals", typeof(Lost))];
        manager.SceneObject.IsOn = true;
    }

    [Theory]
    [InlineData("house", "Homes house")]
    [InlineData("shed", "Sheds")]
    public void A_tap_on_a_building_opens_its_window(string name, string opened)
    {
        // However often the links are switched on, there is one window a tap.
        manager.IsEnabled = false;
        manager.IsEnabled = true;
        var building = EntityBase.Create(EntityDatabase.Instance[name], new(3, 0, 3))!;
        manager.IsEnabled = false;
        manager.IsEnabled = true;
        Frames(3);
        building.GetData<ComponentMapObjectData>()!.OnObjectSelect();
        // About is added to at each opening, so a tap handled twice by Homes would give "Homes
        // house house". For Sheds the cast gives null, which adds nothing to the name.
        Assert.Equal([opened], WindowBase.Opened.Select(window => $"{window.GetType().Name}{(window as Homes)?.About}"));
    }

    [Theory]
    [InlineData(WindowBase.WindowSettings.Normal, 0.5, true)]
    [InlineData(WindowBase.WindowSettings.Normal, 2, false)]
    [InlineData(WindowBase.WindowSettings.HideDarkBack, 0.5, false)]
    public void The_next_tap_goes_behind_a_building_however_long_its_window_covered_the_map(WindowBase.WindowSettings settings, double pause, bool goesBehind)
    {
        var window = GUIManager.GetWindow<Homes>()!;
        window.Use(settings);
        EntityBase.Create(EntityDatabase.Instance["house"], new(1, 0, 1.5f))!.GetData<ComponentMapObjectData>()!.FocusOnTap = false;
        var behind = Build(new(1, 0.2f, 1), new(-0.5f, 0, -0.5f));
        Frames(3);
        Click(PixelOf(behind.Transform.Position));
        // The window covers the map for 5, longer than the pause of 2 that is already too long.
        // With Normal settings a pause of 0.5 still reaches the object behind, so the covered time
        // does not count there; with HideDarkBack the same pause is too late.
        Play(5);
        Assert.True(window.IsOpened);
        window.Close();
        Play(pause);
        Click(PixelOf(behind.Transform.Position));
        Assert.Equal((goesBehind, !goesBehind), (behind.IsSelected, window.IsOpened));
    }

    [Fact]
    public void A_building_site_shows_its_own_window_or_that_of_the_building_to_come()
    {
        var site = EntityBase.Create(EntityDatabase.Instance["house"], new(3, 0, 3))!;
        site.EntityData = EntityDatabase.Instance["cow"]!;
        Assert.True(EntityGUIManager.OpenEntityInterface(site));
        // A cow alone leads to Lost, as the next test shows, yet here the window of the house
        // opens.
        Assert.True(GUIManager.IsWindowOpened<Homes>());
        site.EntityData = EntityDatabase.Instance["shed"]!;
        Assert.True(EntityGUIManager.OpenEntityInterface(site));
        // Sheds is still open from the call before, so this one reports false.
        Assert.False(EntityGUIManager.OpenEntityInterface(site));
    }

    [Fact]
    public void A_window_that_is_missing_opens_nothing()
    {
        Assert.False(EntityGUIManager.OpenEntityInterface(EntityBase.Create(EntityDatabase.Instance["cow"], default)!));
        Assert.Contains("GUI Element of type Lost not found!", TakeErrors());
        Assert.Empty(WindowBase.Opened);
    }

    [Fact]
    public void A_window_waits_until_the_screen_is_free()
    {
        var house = PlayerEntities.Current.GetEntities()[0];
        var isFree = new Free();
        // The window is returned at once, although it opens only when the condition holds.
        Assert.Same(GUIManager.GetWindow<Homes>(), GUIManager.Instance.OpenWindowQueued<Homes>(house, [isFree], Delay.Priority.Normal));
        Frames(3);
        Assert.Empty(WindowBase.Opened);
        isFree.Set();
        Frames(3);
        Assert.Equal(" house", GUIManager.GetOpened<Homes>()!.About);
    }

    [Fact]
    public void A_window_that_was_queued_twice_opens_once()
    {
        for (var i = 0; i < 2; i++)
            GUIManager.Instance.OpenWindowQueued<Homes>(PlayerEntities.Current.GetEntities()[0], [new QueueConditionWindows()], Delay.Priority.Normal);
        Frames(5);
        GUIManager.CloseWindow<Homes>();
        Frames(5);
        // Had the second request opened the window again after the close, About would read " house
        // house".
        Assert.Equal(" house", GUIManager.GetWindow<Homes>()!.About);
    }

    static EntityGUIManager.CategoryLink Link(string category, Type window) => new() { Category = Database.GetCategoryHash(category), Type = new(window) };

    sealed class Free : Delay.Condition
    {
        bool isValid;

        public override bool IsValid => isValid;
        public override void Subscribe() { }
        public override void Unsubscribe() { }

        public void Set()
        {
            // Set before the call, so that whoever reads IsValid in answer to it already gets
            // true.
            isValid = true;
            CallConditionModified();
        }
    }
}

public sealed class Homes : EntityWindowBase
{
    public string About { get; private set; } = "";

    public void Use(WindowSettings settings) => Settings = settings;

    public override bool Open(EntityBase entity)
    {
        // Text is added and never cleared, and each name brings its own leading space, hence "
        // house" in the tests.
        About += $" {entity.EntityDataActual.Name}";
        return base.Open(entity);
    }
}

public sealed class Sheds : WindowBase;

public sealed class Lost : WindowBase;
