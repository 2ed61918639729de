/*
 * Checks the dialogs that Messages, UIDialog and Payment put up: their answers, their queue, and
 * parts such as timers and shopping lists. A test shows a dialog, usually gives it time to appear
 * with Play, presses something and reads what the callbacks wrote into the shared list. The order
 * in that list is the order of the calls.
 */
namespace Tervik.Town.Tests.Dialogs;

public class DialogTests : TownRun
{
    /// <summary>
    /// Holds numbers, texts and truth values alike. xUnit makes a new instance for each test, so it
    /// starts empty.
    /// </summary>
    readonly List<object> heard = [];

    public DialogTests() => Enter();

    [Theory]
    [InlineData("Later", 0)]
    [InlineData("Now", 1)]
    [InlineData("Close", -1)]
    public void A_question_is_answered_once_however_often_the_answer_is_pressed(string press, int answer)
    {
        // The answer is the button's index, 0 for "Later" and 1 for "Now"; closing without a
        // choice gives -1.
        Messages.ShowDialog("Ready?", result => heard.Add(result), "The wheat is ripe.", "Later", "Now");
        Play(0.5);
        // The place is looked up once, so the second click lands there even if the button has gone
        // by then.
        var button = At(press);
        Click(button);
        Click(button);
        Assert.Equal([answer], heard);
    }

    [Fact]
    public void A_dialog_shown_in_answer_to_a_closed_one_keeps_its_own_answer()
    {
        // The second dialog opens from within the closing of the first, which must neither close
        // it nor use up its callback.
        UIDialog.Show("First", () => UIDialog.Show("Second", () => heard.Add("second"), new UIDialog.Label("Still here")));
        Play(0.5);
        Press(Key.Escape);
        Play(0.5);
        Assert.Contains("Second", TextsInSight());
        Press(Key.Escape);
        Play(0.5);
        Assert.Equal(["second"], heard);
        Assert.False(GUIManager.IsWindowOpened<UIDialog>());
    }

    [Fact]
    public void Dialogs_that_wait_for_a_free_screen_come_one_after_the_other()
    {
        foreach (var title in new[] { "First", "Second" })
            Messages.ShowDialogQueued(title, result => heard.Add(title), "Listen", "Yes");
        for (var i = 0; i < 2; i++)
        {
            Play(1);
            Click("Yes");
        }
        Assert.Equal(["First", "Second"], heard);
    }

    [Fact]
    public void Closing_a_dialog_does_what_its_buttons_want_done_then()
    {
        // With CallOnClose the button's action runs though nobody pressed it, after the dialog's
        // own callback.
        UIDialog.Show("Gift", () => heard.Add("closed"), new UIDialog.ButtonDefault("Take", () => heard.Add("taken"), CallOnClose: true));
        Play(0.5);
        Click("Close");
        Assert.Equal(["closed", "taken"], heard);
    }

    [Fact]
    public void A_second_dialog_takes_the_place_of_the_first_and_uses_its_parts_again()
    {
        UIDialog.Show("First", () => heard.Add("first"), new UIDialog.Label("One"), new UIDialog.ButtonDefault("Yes"));
        var made = Parts.Count;
        // The same kinds of parts in reverse order, so both can be taken over and the count stays
        // the same.
        UIDialog.Show("Second", new UIDialog.ButtonDefault("No"), new UIDialog.Label("Two"));
        Play(0.5);
        Press(Key.Escape);
        Assert.Equal(made, Parts.Count);
        // Being replaced is no answer, so the first dialog's callback isn't run.
        Assert.Empty(heard);
    }

    [Fact]
    public void A_time_that_is_over_already_is_told_when_the_dialog_is_complete()
    {
        // The time ended five seconds ago. The callback looks for the caption of the button listed
        // after the timer, so it notes true only if the later parts exist already.
        UIDialog.Show(
            "Oven", new UIDialog.TimerProgressbar(Clocks.time - 5, 60, () => heard.Add(Scenes.FindAll<Text>().Exists(text => text.Value == "Take it out"))), new UIDialog.ButtonDefault("Take it out"));
        // No Play comes before this, so the call happened within Show; the check after three
        // seconds proves that it isn't repeated.
        Assert.Equal([true], heard);
        Play(3);
        Assert.Single(heard);
    }

    [Fact]
    public void A_timer_counts_down_and_calls_when_it_ends()
    {
        // The first callback belongs to the end of the time, the second to paying for speed. Only
        // the first may run here.
        UIDialog.Show("Oven", new UIDialog.TimerProgressbar(Clocks.time + 3, 60, () => heard.Add("ready"), () => heard.Add("paid")));
        Play(1);
        Assert.Contains("2 s", TextsInSight());
        Assert.Empty(heard);
        Play(2.5);
        Assert.Equal(["ready"], heard);
    }

    [Fact]
    public void Speeding_up_may_ask_something_in_its_turn()
    {
        UIDialog.Show("Oven", new UIDialog.TimerProgressbar(Clocks.time + 4000, 6000, null, () => UIDialog.Show("Sure?", () => heard.Add("declined"))));
        Play(0.5);
        // The button is found by its caption, the shortened price for the 4000 seconds that are
        // left.
        Click(GamePricing.SpeedUpPrice(4000).ToStringShortened());
        Play(0.5);
        Assert.Contains("Sure?", TextsInSight());
        // The new question stays open after the click that brought it up; had it been closed,
        // "declined" would be here.
        Assert.Empty(heard);
    }

    [Fact]
    public void What_is_missing_can_be_bought_for_gems()
    {
        var gems = Count("gem");
        Payment.Pay([new(ItemDatabase.Instance["brick"], 2)], () => heard.Add("paid"), () => heard.Add("declined"), null);
        Play(0.5);
        Assert.Contains("Not enough", TextsInSight());
        Click("Buy");
        Assert.Equal(["paid"], heard);
        Assert.True(Count("gem") < gems);
    }

    [Fact]
    public void Items_bought_in_the_dialog_are_marked_as_there()
    {
        UIDialog.Show("Barn", new UIDialog.ItemListBuy([new Item(ItemDatabase.Instance["brick"], 2)]));
        Play(0.5);
        Assert.Contains("0/2", TextsInSight());
        Click("Buy");
        Play(0.5);
        Assert.Contains("2/2", TextsInSight());
        Assert.Equal(2, Count("brick"));
    }

    [Fact]
    public void A_queued_dialog_waits_for_a_free_screen()
    {
        GUIManager.OpenWindow<UISettingsInterface>();
        UIDialog.ShowQueued("News", new UIDialog.Label("The fair has come."));
        Play(1);
        Assert.DoesNotContain("News", TextsInSight());
        Press(Key.Escape);
        Play(1);
        Assert.Contains("News", TextsInSight());
    }

    [Fact]
    public void A_question_leaves_the_window_below_open()
    {
        GUIManager.OpenWindow<UISettingsInterface>();
        Play(0.5);
        // Pressing its only button closes the dialog, though no action is given, and leaves the
        // settings alone.
        UIDialog.Show("Sure?", new UIDialog.ButtonDefault("Not today"));
        Play(0.5);
        Click("Not today");
        Play(0.5);
        Assert.DoesNotContain("Sure?", TextsInSight());
        Assert.True(GUIManager.IsWindowOpened<UISettingsInterface>());
    }

    [Fact]
    public void Whoever_lacks_something_is_shown_where_to_get_it()
    {
        var isDeclined = false;
        Payment.Pay(new Item(ItemDatabase.Instance["plank"], 50), null, () => isDeclined = true, null);
        Play(0.5);
        Click("Show me where");
        Play(2);
        Assert.True(isDeclined);
        // The camera has to come within 3 units of something that produces planks; which one is
        // left open.
        Assert.Contains(ItemDatabase.Instance["plank"].GetProducers(ExItems.ProducerType.Everything), giver => Vector3.Distance(giver.Object.Transform.Position, GameCamera.PointCamera()) < 3);
    }

    [Fact]
    public void A_part_that_the_dialog_cannot_draw_costs_it_nothing_else()
    {
        UIDialog.Show("News", new Fireworks(), new UIDialog.Label("The fair has come."));
        Play(0.5);
        Assert.Contains("The fair has come.", TextsInSight());
        // The part of an unknown type is reported once, and the label after it is still drawn.
        Assert.Single(TakeErrors());
    }

    sealed record Fireworks : UIDialog.Data;

    /// <summary>
    /// Counts inactive parts too, since parts kept for later use would otherwise be missed.
    /// </summary>
    static List<UIDialogPart> Parts => GUIManager.GetWindow<UIDialog>()!.SceneObject.GetAllInChildren<UIDialogPart>(withInactive: true);
}
