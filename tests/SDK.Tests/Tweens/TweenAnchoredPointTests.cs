namespace Tervik.SDK.Tests.Tweens;

public class TweenAnchoredPointTests : CanvasRun
{
    [Fact]
    public void An_element_moves_to_its_place_or_only_along_the_axis_that_is_free()
    {
        var rect = Put<Image>("coin", new(10, 20, 5, 5)).Rect;
        TweenAnchoredPoint.Begin(rect.SceneObject, 0.4f, new(50, 60)).LockY = true;
        Frames(2);
        Assert.Equal(new(30, 20), rect.AnchoredPosition, (a, b) => Vector2.Distance(a, b) < 0.1f);
        Frames(3);
        Assert.Equal(new(50, 20), rect.AnchoredPosition);

        var tween = TweenAnchoredPoint.Begin(rect.SceneObject, 0, new(7, 8));
        Assert.Equal((7, false), (rect.AnchoredPosition.X, tween.IsEnabled));
    }
}
