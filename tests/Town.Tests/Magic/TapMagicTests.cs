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
        Play(7);
        Assert.False(Panel.IsOpened);
    }

    [Fact]
    public void Every_tap_takes_time_off_a_job_until_the_magic_is_spent_and_bought_anew()
    {
        var field = PlayerEntities.Current.GetEntities<EntityFarm>()[0];
        field.jobs.ClearDrop();
        field.jobs.AddJob(ItemDatabase.Instance["carrot"]);
        Gain(2);
        Panel.Init(field.jobs);
        Play(0.5);
        var left = field.jobs.GetCurrentJob()!.Timer;
        Click("Tap");
        Click("Tap");
        Assert.Equal(left - 10, field.jobs.GetCurrentJob()!.Timer);
        Assert.Equal(0, Count("magic"));
        Play(2.5);
        Click(UIProbe.PixelOf(UIProbe.Find("Buy", Panel.SceneObject)!));
        Assert.Equal((20, 18), (Count("magic"), Count("gem")));
    }

    static void Gain(double count) => PlayerItems.Current.AddItem(ItemDatabase.Instance["magic"]!.ID, count, null, ProcessMethod.NoCheck, DisplayType.Normal);
}
