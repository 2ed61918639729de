/*
 * Scrolls a list of ten rows by position, pointer and wheel, and checks where the content comes to
 * rest. The constructor builds the same view for each test, and its numbers carry through all of
 * them: 1000 units of content in a window of 250 leave 750 to scroll. Gliding and springing back
 * take time, so the tests run frames of a fixed length before they look.
 */
namespace Tervik.Engine.Tests.UI;

public class ScrollViewTests : CanvasRun
{
    readonly ScrollView view;
    readonly RectTransform content;

    public ScrollViewTests()
    {
        view = Put<Image>("view", new(0, 0, 200, 250)).SceneObject.Add<ScrollView>();
        view.SceneObject.Add<Mask>();
        content = SceneObject.NewRect("content", view.Transform).Rect!;
        // Pinned to the top left corner, the content has an AnchoredPosition.Y of 0 at the start
        // and 750 at the end, while NormalizedPosition.Y runs the other way, from 1 to 0.
        content.AnchorMin = content.AnchorMax = content.Pivot = new(0, 1);
        content.Size = new(200, 1000);
        view.Content = content;
        // Y grows upwards, so row 0 sits at 900, the top of the content.
        for (var i = 0; i < 10; i++)
            Put<Text>($"row {i}", new(0, 900 - 100 * i, 200, 100), content).Value = $"Row {i}";
        Frames(1);
    }

    [Fact]
    public void It_shows_its_start_first_and_goes_where_it_is_told()
    {
        Assert.Equal(1, view.NormalizedPosition.Y);
        Assert.Equal(["Row 0", "Row 1", "Row 2"], UIProbe.Texts());
        view.NormalizedPosition = Vector2.Zero;
        Assert.Equal(750, content.AnchoredPosition.Y);
        // 250 units show two and a half rows; a row cut by the mask still counts as shown.
        Assert.Equal(["Row 7", "Row 8", "Row 9"], UIProbe.Texts());
    }

    [Fact]
    public void Content_follows_the_pointer_glides_on_and_comes_to_rest()
    {
        Press(new(100, 20));
        for (var y = 40; y <= 140; y += 20)
            Move(new(100, y));
        // The pointer went from 20 to 140, and the content moves one to one with it.
        Assert.Equal(120, content.AnchoredPosition.Y, 0.01f);
        Release();
        Frames(10, 0.02f);
        var gliding = content.AnchoredPosition.Y;
        Assert.True(gliding > 200, $"{gliding}");
        // A new press has to catch the gliding content.
        Press(new(100, 20));
        Frames(3, 0.02f);
        var held = content.AnchoredPosition.Y;
        Frames(5, 0.02f);
        Assert.Equal(held, content.AnchoredPosition.Y);
    }

    [Fact]
    public void Beyond_its_end_it_gives_way_and_springs_back()
    {
        Press(new(100, 240));
        Move(new(100, 140));
        // A pull of 100 past the start moves the content by only a part of it.
        Assert.InRange(content.AnchoredPosition.Y, -80, -20);
        Release();
        Frames(100, 0.02f);
        Assert.Equal(0, content.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void The_wheel_scrolls_to_the_end_and_no_farther_and_listeners_are_told()
    {
        var places = new List<float>();
        view.Moved += place => places.Add(place.Y);
        Input.FeedMove(new(100, 100));
        Input.FeedWheel(-1);
        Frames(60, 0.02f);
        Assert.Equal(view.WheelStep, content.AnchoredPosition.Y, 0.01f);
        Input.FeedWheel(-100);
        Frames(60, 0.02f);
        Assert.Equal(750, content.AnchoredPosition.Y, 0.01f);
        Assert.Equal(0, places[^1], 0.001f);
        // Places that never rise show that it does not overshoot the end and come back.
        Assert.Equal(places.OrderDescending(), places);
    }

    [Fact]
    public void Content_that_fits_stays_at_the_start()
    {
        // Shorter than the window of 250, so there is nothing to scroll and a pull must end at 0.
        content.Size = new(200, 100);
        Frames(50, 0.02f);
        Press(new(100, 200));
        Move(new(100, 240));
        Release();
        Frames(100, 0.02f);
        Assert.Equal(0, content.AnchoredPosition.Y, 0.01f);
    }
}
