/*
 * Follows the panel of the magician, who takes time off a job with each tap and lives on the item
 * "magic". The tests give magic with Gain, put a job into a field or workshop and then watch the
 * panel, the job's timer and what is left. Sow prepares a field and opens the panel for it
 * directly, while other tests open the building's own interface and expect the panel to come
 * along.
 */
namespace Tervik.Town.Tests.Magic;

public class TapMagicTests : TownRun
{
    public TapMagicTests() => Enter();

    static UITapTapPanel Panel => GUIManager.GetWindow<UITapTapPanel>()!;

    [Fact]
    public void He_cheers_when_magic_is_gained_and_leaves_by_himself()
    {
        Gain(3);
        Play(1);
        Assert.True(Panel.IsOpened);
        // Nobody touches anything here, so the panel must close on its own.
        Play(7);
        Assert.False(Panel.IsOpened);
    }

    [Fact]
    public void Every_tap_takes_time_off_a_job_until_the_magic_is_spent_and_bought_anew()
    {
        var field = Sow();
        var left = field.jobs.GetCurrentJob()!.Timer;
        Click("Tap");
        Click("Tap");
        // No time passes between the two taps, so the whole difference comes from them: 5 for
        // each.
        Assert.Equal(left - 10, field.jobs.GetCurrentJob()!.Timer);
        Assert.Equal(0, Count("magic"));
        Play(2.5);
        // The magic is used up, and after a pause the panel offers more. One purchase must leave
        // 20 magic and 18 gems.
        Click(UIProbe.PixelOf(UIProbe.Find("Buy", Panel.SceneObject)!));
        Assert.Equal((20, 18), (Count("magic"), Count("gem")));
    }

    [Fact]
    public void What_flashes_with_a_tap_looks_as_before_afterwards()
    {
        Sow();
        var flash = UIProbe.Find("Flash", Panel.SceneObject)!.Get<Image>()!;
        // Material and colour are compared together, since a flash that restored only one of them
        // would still look wrong.
        var before = (flash.Material, flash.Color);
        Click("Tap");
        Assert.NotEqual(before, (flash.Material, flash.Color));
        Play(0.5);
        Assert.Equal(before, (flash.Material, flash.Color));
    }

    [Theory]
    [InlineData("field", "carrot")]
    [InlineData("bakery", "bread")]
    public void He_comes_along_where_work_is_waited_for_and_leaves_with_the_player(string building, string product)
    {
        // Keeps level-up windows from opening, which would otherwise come between the player and
        // the panel.
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Player.Current.level = 7;
        Gain(3);
        // Gained magic makes the panel cheer. It needs time to leave, so that it can later be open
        // only because of the building.
        Play(7);
        var definition = EntityDatabase.Instance[building];
        // Uses the building the town already has, and places a new one only if there is none.
        var worker = (EntityProducer)(PlayerEntities.Current.GetEntity(definition) ?? EntityBase.Create(definition, new(-6, 0, 5))!);
        worker.jobs.ClearDrop();
        worker.jobs.AddJob(ItemDatabase.Instance[product]);
        Play(0.5);
        EntityGUIManager.OpenEntityInterface(worker);
        Play(0.5);
        var left = worker.jobs.GetCurrentJob()!.Timer;
        Click("Tap");
        Assert.True(worker.jobs.GetCurrentJob()!.Timer < left);
        worker.jobs.ClearJobs();
        Click("Tap");
        // Of three magic the first tap spent one. The second found no job, so it spent nothing and
        // the panel left.
        Assert.Equal((2, false), (Count("magic"), Panel.IsOpened));
        worker.jobs.AddJob(ItemDatabase.Instance[product]);
        GUIManager.CloseAllWindows(false);
        EntityGUIManager.OpenEntityInterface(worker);
        // No frame passes after the interface opens or closes, so the panel has to come and go
        // together with it.
        Assert.True(Panel.IsOpened);
        GUIManager.CloseAllWindows(false);
        Assert.False(Panel.IsOpened);
    }

    [Fact]
    public void He_comes_along_when_the_player_gives_an_idle_workshop_something_to_do()
    {
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Player.Current.level = 7;
        Gain(3);
        Play(7);
        var bakery = (EntityProducer)EntityBase.Create(EntityDatabase.Instance["bakery"], new(-6, 0, 5))!;
        EntityGUIManager.OpenEntityInterface(bakery);
        Play(0.5);
        // An open workshop without a job is not enough. The panel comes when the job is added, and
        // the workshop's window must stay open beside it.
        Assert.False(Panel.IsOpened);
        bakery.jobs.AddJob(ItemDatabase.Instance["bread"]);
        Play(0.5);
        Assert.True(GUIManager.IsWindowOpened<UIFactory>());
        Click("Tap");
        Assert.Equal(2, Count("magic"));
    }

    [Fact]
    public void He_is_silent_while_a_teacher_speaks()
    {
        var field = Sow();
        Assert.True(Speaks());
        UITutorialInterface.Show("Listen!", null, TutorialPosition.TopLeft, false, null, false);
        // He stays, but without his words. Setting up the panel again must not bring them back
        // while the teacher is there.
        Assert.Equal((true, false), (Panel.IsOpened, Speaks()));
        Panel.Init(field.jobs);
        Assert.False(Speaks());
        UITutorialInterface.Hide(false);
        Play(1);
        // The words return with the next Init after the teacher has gone.
        Panel.Init(field.jobs);
        Assert.True(Speaks());

        static bool Speaks() => UIProbe.Find("Speech", Panel.SceneObject) != null;
    }

    /// <summary>A field on which carrots grow, with the magician beside it and magic for two taps.</summary>
    EntityFarm Sow()
    {
        var field = PlayerEntities.Current.GetEntities<EntityFarm>()[0];
        field.jobs.ClearDrop();
        field.jobs.AddJob(ItemDatabase.Instance["carrot"]);
        // The magic comes before Init, so that the panel finds two taps to offer when it opens for
        // the field.
        Gain(2);
        Panel.Init(field.jobs);
        Play(0.5);
        return field;
    }

    static void Gain(double count) => PlayerItems.Current.AddItem(ItemDatabase.Instance["magic"]!.ID, count, null, ProcessMethod.NoCheck, DisplayType.Normal);
}
