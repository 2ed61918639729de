/*
 * Plays through the repair of broken things: a well that costs coins, planks and time, and a fence
 * that is done at once. The constructor enters the town, sets level 3 and hands over five nails.
 * The tests then start a repair by Tap and Click or directly by TryRepair, and let time pass with
 * Play, Clock.Advance or ComeBack. The properties look their things up on every use, so they stay
 * right after a reload.
 */
namespace Tervik.Town.Tests.Construction;

public class RepairTests : TownRun
{
    public RepairTests()
    {
        Enter();
        Player.Current.level = 3;
        PlayerItems.Current.AddItem(ItemDatabase.Instance["nail"]!.ID, 5, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    static EntityRepairable Well => (EntityRepairable)PlayerEntities.Current.GetEntity("old-well")!;
    /// <summary>
    /// Null once the repair is finished, which the first test relies on.
    /// </summary>
    static TentViewController? Tent => Well.GetViewComponent<TentViewController>();
    static EntityRepairable Fence => (EntityRepairable)PlayerEntities.Current.GetEntity("garden-fence")!;

    [Fact]
    public void The_player_pays_for_the_well_waits_and_opens_its_tent()
    {
        var (coins, planks, exp) = (Count("coin"), Count("plank"), Count("exp"));
        Tap(Well);
        Assert.Contains("Old well", TextsInSight());
        Click("Repair");
        Assert.Equal((coins - 30, planks - 2), (Count("coin"), Count("plank")));
        // The tap also shows how long it takes.
        Play(1);
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());
        Assert.Empty(Well.BubbleNode!);
        // With the second above, 32 seconds have gone by. The bubble is there, but IsRepaired
        // stays false until the player taps.
        Play(31);
        Assert.False(Well.IsRepaired);
        Assert.Same(Well.EntityData.Icon, Bubbles.GetBubbles<BubbleIcon>(Well.BubbleNode, true).Single().GetSprite());
        // The first tap only removes the bubble; the second opens the tent and ends the repair.
        Tap(Well);
        Assert.Empty(Well.BubbleNode!);
        Tap(Well);
        Play(2);
        Assert.True(Well.IsRepaired);
        Assert.Equal(exp + 10, Count("exp"));
        Assert.Null(Tent);
    }

    [Fact]
    public void A_repair_goes_on_while_the_game_is_closed_and_its_tent_looks_finished_then()
    {
        Well.TryRepair(forced: true);
        ComeBack();
        Assert.True(Well.IsRepairing);
        Assert.False(Tent!.IsComplete);
        Clock.Advance(seconds: 40);
        ComeBack();
        Play(1);
        Assert.True(Tent!.IsComplete);
        Tap(Well);
        // The reward is there and the tent half open.
        ComeBack();
        Tap(Well);
        Play(2);
        Assert.True(Well.IsRepaired);
        ComeBack();
        Assert.True(Well.IsRepaired);
    }

    [Fact]
    public void What_takes_no_time_is_repaired_at_once_and_can_be_used_like_anything_else()
    {
        var exp = Count("exp");
        var told = 0;
        // The event is static and hears of whatever is repaired, so a count of 1 also rules out a
        // second announcement.
        EntityRepairable.OnEntityRepaired += _ => told++;
        Tap(Fence);
        Click("Repair");
        Assert.True(Fence.IsRepaired);
        Assert.Equal((exp + 8, 1), (Count("exp"), told));
        var isSelected = false;
        Fence.Map.OnSelectSecond += _ => isSelected = true;
        Tap(Fence);
        Assert.True(isSelected);
    }

    [Fact]
    public void Whoever_can_t_wait_finds_the_button_that_hurries_the_repair()
    {
        var shown = 0;
        // Assigned rather than added, so it replaces a handler that was there before.
        UISpeedUpButton.OnShow = () => shown++;
        Assert.Null(UISpeedUpButton.Current(isMain: true));
        Well.TryRepair(forced: true);
        Play(1);
        Assert.Equal(1, shown);
        Assert.True(UISpeedUpButton.GotTarget(true, Well));
        Assert.False(UISpeedUpButton.GotTarget(true, Fence));
        Click(UIProbe.PixelOf(UISpeedUpButton.Current(isMain: false)!.SceneObject));
        Play(1);
        Assert.True(Tent!.IsComplete);
        Assert.False(UISpeedUpButton.GotTarget(true, Well));
    }

    [Fact]
    public void Who_has_not_come_far_enough_is_told_so()
    {
        // Takes back the level 3 from the constructor; the well asks for level 2.
        Player.Current.level = 1;
        Tap(Well);
        Assert.Contains("Reach level 2 first", TextsInSight());
        Assert.DoesNotContain("Repair", TextsInSight());
    }

    void Tap(EntityRepairable thing)
    {
        // Selects the thing directly instead of clicking a pixel, so it needn't be on screen.
        thing.Map.OnObjectSelect();
        Play(0.4);
    }
}
