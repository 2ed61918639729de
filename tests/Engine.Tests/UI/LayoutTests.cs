/*
 * Checks how rows, lists and grids share out their space, and when they do it. Tests change
 * children or groups and then let a frame pass, since the layout is worked out with the frame and
 * not at the change itself. Part adds a child with wishes about its size, Children lists the
 * results in sibling order and Corner gives places counted from the parent's lower left corner.
 * Counting and Resized only count calls, to show what is left alone.
 */
namespace Tervik.Engine.Tests.UI;

public class LayoutTests : CanvasRun
{
    [Fact]
    public void A_row_shares_what_is_left_by_the_flexible_widths()
    {
        var row = Put<HorizontalLayout>("row", new(0, 0, 320, 50));
        (row.SizesWidth, row.SizesHeight, row.Spacing, row.Padding) = (true, true, 10, new(5, 1, 5, 2));
        var (full, icon, empty) = (Part(row), Part(row), Part(row));
        (full.FlexibleWidth, empty.FlexibleWidth, icon.PreferredWidth) = (1, 3, 50);
        Frames(1);

        // Of 320, the padding takes 10, the two gaps 20 and the icon 50. The remaining 240 are
        // shared 1 to 3, as 60 and 180.
        Assert.Equal([60, 50, 180], Children(row).Select(child => child.Size.X));
        Assert.Equal([5, 75, 135], Children(row).Select(child => Corner(child).X));
        Assert.All(Children(row), child => Assert.Equal(47, child.Size.Y));

        full.FlexibleWidth = 4;
        empty.FlexibleWidth = 0;
        Frames(1);
        // A flexible width of 0 takes no share, so the first child gets all 240.
        Assert.Equal([240, 50, 0], Children(row).Select(child => child.Size.X));
    }

    [Fact]
    public void Too_little_room_squeezes_children_down_to_their_least()
    {
        var row = Put<HorizontalLayout>("row", new(0, 0, 150, 50));
        row.SizesWidth = true;
        var (a, b) = (Part(row), Part(row));
        (a.MinWidth, a.PreferredWidth, b.PreferredWidth) = (50, 100, 100);
        Frames(1);
        // The least widths add up to 50 and the preferred ones to 200, so 150 grants two thirds of
        // the way between: 50 + 50 · 2/3 = 83.33 and 100 · 2/3 = 66.67.
        Assert.Equal([83.33f, 66.67f], Children(row).Select(child => MathF.Round(child.Size.X, 2)));
    }

    [Fact]
    public void A_list_grows_with_its_texts_and_follows_what_is_hidden_added_or_moved()
    {
        var list = Put<VerticalLayout>("list", new(0, 0, 200, 10));
        (list.SizesWidth, list.SizesHeight) = (true, true);
        list.SceneObject.Add<ContentFitter>();
        var texts = new[] { "One line", "Quite a long text that takes two lines", "Last" }
            .Select(value => SceneObject.NewRect(value, list.Transform).Add<Text>()).ToArray();
        foreach (var text in texts)
            (text.Value, text.Size) = (text.SceneObject.Name, 20);
        Frames(1);
        // The second text wraps at the list's width of 200, so heights can only be asked once
        // widths are set. The fitter then stretches the list from 10 to their sum of 80.
        Assert.Equal([20, 40, 20], texts.Select(text => text.Rect.Size.Y));
        Assert.Equal(80, list.Rect.Size.Y);
        Assert.Equal([80, 60, 20], texts.Select(text => Corner(text.Rect).Y + text.Rect.Size.Y));

        texts[1].SceneObject.IsOn = false;
        // The first sibling stands on top, so moving "Last" to the back puts it above "One line".
        // The hidden text takes no room.
        texts[2].Transform.ToBack();
        Frames(1);
        Assert.Equal(40, list.Rect.Size.Y);
        Assert.Equal([20, 0], new[] { texts[2], texts[0] }.Select(text => Corner(text.Rect).Y));
    }

    [Fact]
    public void Nested_groups_are_laid_out_together_in_one_frame()
    {
        var page = Put<VerticalLayout>("page", new(0, 0, 300, 300));
        (page.SizesWidth, page.SizesHeight, page.Align) = (true, true, new(0, 1));
        var row = SceneObject.NewRect("row", page.Transform).Add<HorizontalLayout>();
        (row.SizesWidth, row.SizesHeight) = (true, true);
        var text = SceneObject.NewRect("text", row.Transform).Add<Text>();
        (text.Value, text.Size) = (string.Join(' ', Enumerable.Repeat("word", 20)), 20);
        Frames(1);
        Assert.Equal(300, text.Rect.Size.X);
        // The row's height depends on how the text wraps at 300, a width handed down through two
        // groups. Widths must therefore go down before heights come up, all within the one frame.
        Assert.Equal(text.Measure(300).Y, row.Rect.Size.Y);
        Assert.True(row.Rect.Size.Y > 40);
    }

    [Fact]
    public void A_grid_fills_rows_from_the_upper_left()
    {
        var grid = Put<GridLayout>("grid", new(0, 0, 230, 300));
        (grid.CellSize, grid.Spacing) = (new(70, 40), new(10, 5));
        for (var i = 0; i < 4; i++)
            SceneObject.NewRect($"{i}", grid.Transform);
        Frames(1);
        // Three cells and two gaps fill the width exactly: 3 · 70 + 2 · 10 = 230. The first row's
        // lower edge is at 300 - 40 = 260, the next 45 below.
        Assert.Equal([new(0, 260), new(80, 260), new(160, 260), new(0, 215)], Children(grid).Select(Corner));
        grid.CentersLastRow = true;
        Frames(1);
        // The single cell in the last row moves to (230 - 70) / 2 = 80.
        Assert.Equal([new(0, 260), new(80, 260), new(160, 260), new(80, 215)], Children(grid).Select(Corner));
    }

    [Fact]
    public void A_grid_with_rows_fills_one_column_after_the_other()
    {
        var grid = Put<GridLayout>("grid", new(0, 0, 230, 300));
        (grid.CellSize, grid.Spacing, grid.Rows) = (new(70, 40), new(10, 5), 3);
        for (var i = 0; i < 4; i++)
            SceneObject.NewRect($"{i}", grid.Transform);
        Frames(1);
        // With Rows set to 3 the cells run downwards, and the fourth starts a new column at 70 +
        // 10 = 80.
        Assert.Equal([new(0, 260), new(0, 215), new(0, 170), new(80, 260)], Children(grid).Select(Corner));
    }

    [Fact]
    public void Only_what_changed_is_laid_out()
    {
        var (changed, calm) = (Put<Counting>("a", new(0, 0, 10, 10)), Put<Counting>("b", new(0, 0, 10, 10)));
        var part = SceneObject.NewRect("part", changed.Transform).Add<LayoutElement>();
        // Lets the layout caused by building the scene pass, so that the counts start from rest.
        Frames(2);
        (changed.Times, calm.Times) = (0, 0);
        Frames(1);
        Assert.Equal((0, 0), (changed.Times, calm.Times));
        part.PreferredWidth = 20;
        Frames(1);
        // Place runs once for each axis, hence 2 for a single layout.
        Assert.Equal((2, 0), (changed.Times, calm.Times));
    }

    [Fact]
    public void Things_that_stretch_hear_when_what_is_around_them_changes_size()
    {
        var panel = Put<Image>("panel", new(0, 0, 100, 100));
        var (stretched, small) = (Put<Resized>("a", default, panel.Transform), Put<Resized>("b", new(0, 0, 10, 10), panel.Transform));
        ((RectTransform)stretched.Transform).Fill(margin: 5);
        (stretched.Times, small.Times) = (0, 0);
        panel.Rect.Size = new(200, 100);
        // No frame passes in between, so the call comes with the change of size itself. The small
        // one has its anchors in one point and keeps its size, so it hears nothing.
        Assert.Equal((1, 0), (stretched.Times, small.Times));
        Assert.Equal(new(190, 90), ((RectTransform)stretched.Transform).Size);
    }

    static LayoutElement Part(LayoutGroup group) => SceneObject.NewRect("part", group.Transform).Add<LayoutElement>();
    static IEnumerable<RectTransform> Children(LayoutGroup group) => group.Transform.Children.Cast<RectTransform>();

    /// <summary>The lower left corner, seen from the parent's.</summary>
    static Vector2 Corner(RectTransform rect)
    {
        var place = rect.LocalPosition;
        // LocalPosition leads from pivot to pivot, so each rectangle's own corner, counted from
        // its pivot, has to be added or taken off. This holds for elements that aren't turned or
        // scaled.
        return new Vector2(place.X, place.Y) + rect.Rect.Min - ((RectTransform)rect.Parent!).Rect.Min;
    }

    sealed class Counting : LayoutGroup
    {
        public int Times;
        protected override Extent Measure(int axis) => default;
        protected override void Place(int axis) => Times++;
    }

    sealed class Resized : Component
    {
        public int Times;
        protected override void OnResized() => Times++;
    }
}
