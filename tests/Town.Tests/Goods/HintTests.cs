/*
 * Opens the item hint over a dialog and checks when it closes and where it stands. The constructor
 * enters the town and shows a dialog with two items, whose icons the tests tap. Other tests call
 * Hint.Init directly to try hints that belong to no icon.
 */
namespace Tervik.Town.Tests.Goods;

public class HintTests : TownRun
{
    public HintTests()
    {
        Enter();
        UIDialog.Show("Barn", new UIDialog.ItemList([new Item(ItemDatabase.Instance["brick"], 2), new Item(ItemDatabase.Instance["plank"], 2)]));
        Play(0.5);
    }

    [Fact]
    public void A_tap_on_an_item_tells_about_it_and_a_second_one_closes_that_again()
    {
        Click(Icon(0));
        Play(0.5);
        Assert.Contains("Good walls are made one at a time.", TextsInSight());
        Click(Icon(0));
        Play(0.5);
        // Both must be false: a hint could be closed and yet still be on the screen.
        Assert.False(Hint.IsOpened || Hint.IsActive);
    }

    [Fact]
    public void A_tap_elsewhere_closes_the_hint_and_so_does_the_end_of_the_window_below()
    {
        Click(Icon(0));
        Play(0.5);
        Click(At("Barn"));
        Play(0.5);
        Assert.False(Hint.IsOpened);
        Click(Icon(0));
        Play(0.5);
        Press(Key.Escape);
        Play(0.5);
        Assert.False(Hint.IsOpened);
    }

    /// <summary>
    /// A second tap on the same thing closes a hint. Both calls pass null for it, and two nulls
    /// mustn't count as the same thing, or the second hint would close instead of showing.
    /// </summary>
    [Fact]
    public void Hints_without_a_tapped_thing_don_t_take_each_other_for_the_same()
    {
        Hint.Init("Rain", "It will rain.", null, null);
        Hint.Init("Sun", "It will be sunny.", null, null);
        Play(0.5);
        Assert.Contains("It will be sunny.", TextsInSight());
    }

    [Theory]
    [InlineData(0.1f, 0.5f)]
    [InlineData(0.9f, 0.5f)]
    [InlineData(0.4f, 0.98f)]
    [InlineData(0.6f, 0.02f)]
    public void The_hint_stands_beside_the_place_and_inside_the_window(float x, float y)
    {
        var place = new Vector2(x, y) * Screen.Size;
        // Init is given no place, so the pointer is held down at the wanted spot while it runs.
        Press(place);
        // 300 wide letters without a space make the panel hard to fit in.
        Hint.Init("Weather", new string('w', 300), null, null);
        Release();
        Play(0.5);
        var panel = Hint.SceneObject.Find("Panel")!.Rect!;
        var (min, max) = (Canvas.ToScreen(panel, panel.Rect.Min), Canvas.ToScreen(panel, panel.Rect.Max));
        Assert.True(min.X >= 0 && min.Y >= 0 && max.X <= Screen.Size.X && max.Y <= Screen.Size.Y, $"{min} {max}");
        // The hint stands on the side with more room: at x = 0.1 to the right of the place, at 0.9
        // to its left.
        Assert.True(x < 0.5f ? min.X > place.X : max.X < place.X);
        // Ten pixels of slack let the panel be pushed back inside near the top and bottom edges,
        // as at y = 0.98 and 0.02.
        Assert.InRange(place.Y, min.Y - 10, max.Y + 10);
    }

    static UIItemHint Hint => GUIManager.GetWindow<UIItemHint>()!;

    /// <summary>
    /// Icons are counted in the order in which the dialog's children are found, so 0 is the first
    /// item found.
    /// </summary>
    static Vector2 Icon(int index) => UIProbe.PixelOf(GUIManager.GetWindow<UIDialog>()!.SceneObject.GetAllInChildren<ItemPrefab>()[index].SceneObject);
}
