namespace Tervik.Town.Tests.Construction;

public class UnlockingTests : TownRun
{
    public UnlockingTests() => Enter();

    static EntityUnlockable Board => (EntityUnlockable)PlayerEntities.Current.GetEntity("notice-board")!;

    [Fact]
    public void What_is_locked_says_from_which_level_on_and_opens_then_for_good()
    {
        var opened = new List<IUnlockable>();
        Board.OnRepaired += opened.Add;
        Board.Map!.OnObjectSelect();
        Assert.Contains("Reach level 3 first", TextsInSight());
        Player.Current.level = 3;
        Assert.True(Board.IsRepaired);
        Assert.Equal([Board], opened);
        // Nobody locks it again, even if more is asked for by then than the player has reached.
        Player.Current.level = 1;
        ComeBack();
        Board.Map!.OnObjectSelect();
        Assert.DoesNotContain(TextsInSight(), text => text.StartsWith("Reach"));
    }
}
