/*
 * Checks PooledScrollPanel, which gives views to the rows in sight and uses them again as the list
 * moves. The constructor builds a view of 320 by 250 with rows of 100 by 100 and leaves it
 * switched off. A test sets its options, calls Open to fix the direction and switch the panel on,
 * and then hands over the data. Rows tells which data have views and InSight which of them stand
 * in the rectangle, so comparing the two shows views that are missing or misplaced.
 */
namespace Tervik.SDK.Tests.Lists;

public class PooledScrollPanelTests : CanvasRun
{
    static readonly int[] ten = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9];

    readonly PooledScrollPanel panel;
    readonly ScrollView scroller;

    public PooledScrollPanelTests()
    {
        scroller = Put<Image>("view", new(0, 0, 320, 250)).SceneObject.Add<ScrollView>();
        scroller.Content = SceneObject.NewRect("content", scroller.Transform).Rect!;
        Stand(PooledScrollPanel.ContentDirection.Down);
        var row = SceneObject.NewTemplate("row", isRect: true);
        row.Rect!.Size = new(100);
        row.Add<Row>();
        row.Add<Text>();
        // The object is off while the panel is added, so the panel gets its scroller, template and
        // direction before Open switches it on.
        scroller.SceneObject.IsOn = false;
        panel = scroller.SceneObject.Add<Panel>();
        (panel.Scroller, panel.ElementPrefab) = (scroller, row);
    }

    /// <summary>
    /// Upright, 250 holds parts of three rows: 0 to 2 at the start, and at the end, from 750 to
    /// 1000, rows 7 to 9. Sideways, 320 holds four, and the end from 680 to 1000 begins inside row
    /// 6.
    /// </summary>
    [Theory]
    [InlineData(PooledScrollPanel.ContentDirection.Down, 0, 2, 7, 9)]
    [InlineData(PooledScrollPanel.ContentDirection.Up, 0, 2, 7, 9)]
    [InlineData(PooledScrollPanel.ContentDirection.Right, 0, 3, 6, 9)]
    [InlineData(PooledScrollPanel.ContentDirection.Left, 0, 3, 6, 9)]
    public void Only_rows_in_sight_have_views_wherever_the_list_is_scrolled(
        PooledScrollPanel.ContentDirection direction, int first, int last, int firstAtEnd, int lastAtEnd)
    {
        Open(direction);
        panel.Set(ten, true);
        Assert.Equal(ten[first..(last + 1)], Rows());
        Assert.Equal(Rows(), InSight());
        panel.ScrollTo(9);
        Assert.Equal(ten[firstAtEnd..(lastAtEnd + 1)], Rows());
        Assert.Equal(Rows(), InSight());
        // Further frames must not move the list away from where ScrollTo put it.
        Frames(20);
        Assert.Equal(ten[firstAtEnd..(lastAtEnd + 1)], Rows());
    }

    [Fact]
    public void Views_are_used_again_as_the_player_scrolls()
    {
        Open();
        panel.Set(Enumerable.Range(0, 10_000).ToList(), true);
        for (var i = 0; i < 100; i++)
            Wheel(new(100, 100), -1);
        Assert.True(Rows()[0] > 50);
        // A view of 250 cuts across three or four rows of 100, so the number of objects must stay
        // near that however long the list is.
        Assert.InRange(scroller.Content!.Children.Count, 3, 5);
    }

    [Fact]
    public void Rows_side_by_side_share_a_line()
    {
        Open();
        panel.numColumns = 3;
        panel.Set(ten[..7], true);
        // Seven rows in three columns need three lines, hence 300 by 300.
        Assert.Equal(new(300, 300), scroller.Content!.Size);
        Assert.Equal(new(150, -150), View(4).AnchoredPosition);
    }

    [Fact]
    public void A_row_that_moves_up_into_sight_is_not_blank()
    {
        Open();
        panel.Set(ten, true);
        panel.Remove(1);
        Assert.Equal([0, 2, 3], Rows());
        Assert.Equal([0, 2, 3], InSight());
        panel.ScrollTo(5);
        var before = Rows();
        panel.Remove(0);
        // The removed row lies above the view. The rest move up by one place, so the first visible
        // row leaves and 9 enters at the end.
        Assert.Equal(before.Skip(1).Append(9), Rows());
    }

    [Fact]
    public void Replaced_rows_keep_their_views_in_a_new_order()
    {
        Open();
        panel.Set(ten[..3], true);
        var views = ten[..3].Select(View).ToList();
        panel.Replace([2, 7, 0]);
        Assert.Equal([2, 7, 0], Rows());
        // Rows that stay in the data keep the very same view objects, although their places
        // change.
        Assert.Same(views[2], View(2));
        Assert.Same(views[0], View(0));
        Assert.Equal([2, 7, 0], InSight());
    }

    [Fact]
    public void The_designers_objects_stand_before_the_rows()
    {
        var forced = new[] { Put<Image>("first", default), Put<Image>("second", default) };
        // The two objects take the first two places, so of the three that fit just one is left for
        // row 0.
        panel.ForcedItems = [.. forced.Select(image => image.SceneObject)];
        Open();
        panel.Set(ten, true);
        Assert.Equal([0], Rows());
        Assert.All(forced, image => Assert.True(image.IsActive));
        panel.ScrollTo(8);
        Assert.All(forced, image => Assert.False(image.IsActive));
        // The data list counts the two objects along with the ten rows, which is why Rows and
        // InSight pick out the ints.
        Assert.Equal(12, panel.GetDataList().Count);
        // Replace takes the whole new list, so the two objects are no longer in it and rows 0 to 2
        // fill the view.
        panel.Replace(ten);
        panel.ScrollTo(0);
        Assert.Equal([0, 1, 2], Rows());
    }

    [Fact]
    public void Rows_can_appear_one_by_one_and_those_scrolled_away_before_never_do()
    {
        panel.ShowTimeout = 0.1f;
        Open();
        panel.Set(ten, true);
        Assert.Empty(Rows());
        // A frame of 0.11 seconds is just longer than the timeout and so lets one row appear.
        Frames(1, 0.11f);
        Assert.Equal([0], Rows());
        // Rows 1 and 2 are still waiting when the list jumps to its end, and they must not get
        // views afterwards.
        panel.ScrollTo(9);
        Frames(5, 0.11f);
        Assert.Equal([7, 8, 9], Rows());
    }

    [Fact]
    public void A_row_out_of_sight_is_found_only_by_scrolling_there()
    {
        Open();
        panel.Set(ten, true);
        // Find returns a view, and row 6 has none until the list scrolls to it, which the second
        // argument allows.
        Assert.Null(panel.Find<int>(row => row == 6, false));
        Assert.Equal(6, panel.Find<int>(row => row == 6, true)?.Data);
        Assert.Contains(6, InSight());
    }

    [Fact]
    public void A_short_list_is_centred_until_it_no_longer_fits()
    {
        panel.CenterOnSmallContent = true;
        Open();
        panel.Set(ten[..1], true);
        // One row of 100 in a view of 250 leaves 150 free, half of it above, hence -75. Scrolling
        // is off while everything fits.
        Assert.Equal((false, -75), (scroller.IsEnabled, scroller.Content!.AnchoredPosition.Y));
        // At a height of 80 the row no longer fits, and the new layout must come with the size
        // change, as no frame runs in between.
        scroller.View.Size = new(320, 80);
        Assert.Equal((true, 0), (scroller.IsEnabled, scroller.Content!.AnchoredPosition.Y));
    }

    [Fact]
    public void An_empty_list_may_be_squeezed_to_nothing()
    {
        Open();
        panel.Set(Array.Empty<int>(), true);
        scroller.View.Size = new(320, -80);
        Frames(2);
        Assert.Empty(Rows());
    }

    [Fact]
    public void An_element_shrinks_towards_the_edges_of_the_view()
    {
        Open();
        var scaling = Put<ScrollbarEdgeScaling>("element", default, scroller.Content);
        scaling.Owner = scroller;
        // The scale falls with the distance to the nearer edge of the 320 wide view: 5 away from
        // either side gives 0.5, and on the edge it is 0.
        var scales = new[] { 150, 315f, 320, 5 }.Select(x =>
        {
            scaling.SceneObject.Rect!.AnchoredPosition = new(x, 0);
            // Switching the component off and on makes it work out its scale at the new position
            // without a frame.
            scaling.IsEnabled = false;
            scaling.IsEnabled = true;
            return scaling.Transform.LocalScale.X;
        });
        Assert.Equal([1, 0.5f, 0, 0.5f], scales);
    }

    /// <summary>Sets the content and the rows to the end where the list begins.</summary>
    void Stand(PooledScrollPanel.ContentDirection direction)
    {
        var start = new Vector2(
            direction == PooledScrollPanel.ContentDirection.Left ? 1 : 0, direction == PooledScrollPanel.ContentDirection.Up ? 0 : 1);
        var content = scroller.Content!;
        content.AnchorMin = content.AnchorMax = content.Pivot = start;
        // The constructor calls this before the panel exists, hence the null check; the row
        // template gets its anchors when Open calls again.
        if (panel?.ElementPrefab.Rect is { } row)
            row.AnchorMin = row.AnchorMax = start;
    }

    void Open(PooledScrollPanel.ContentDirection direction = PooledScrollPanel.ContentDirection.Down)
    {
        Stand(direction);
        panel.Direction = direction;
        scroller.IsVertical = direction is PooledScrollPanel.ContentDirection.Down or PooledScrollPanel.ContentDirection.Up;
        scroller.IsHorizontal = !scroller.IsVertical;
        panel.SceneObject.IsOn = true;
    }

    /// <summary>The rows that have views, in the order of the list.</summary>
    List<int> Rows() => [.. panel.GetDataList().OfType<int>().Where(row => Views().Any(view => Equals(view.Data, row)))];

    /// <summary>The rows that stand in the view's rectangle.</summary>
    List<int> InSight() => [.. panel.GetDataList().OfType<int>().Where(row => Views().Any(view => Equals(view.Data, row) && IsInSight(view)))];

    List<Row> Views() => scroller.SceneObject.GetAllInChildren<Row>();

    /// <summary>
    /// Single throws if the row has no view or more than one, so a duplicated view fails the test
    /// as well.
    /// </summary>
    RectTransform View(int row) => (RectTransform)Views().Single(view => Equals(view.Data, row)).Transform;

    bool IsInSight(Row view)
    {
        var middle = scroller.View.ToLocal(view.Transform.Position);
        var seen = scroller.View.Rect;
        // The rectangle grows by half a row on each side, so a row counts as in sight when its
        // middle is at most 50 outside, which means that some of it shows.
        return new Rect(seen.X - 50, seen.Y - 50, seen.Width + 100, seen.Height + 100).Contains(new Vector2(middle.X, middle.Y));
    }

    sealed class Row : PooledScrollPanelItem;

    sealed class Panel : PooledScrollPanel;
}
