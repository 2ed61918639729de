/*
 * Checks at several window sizes, wide and upright, that the buttons of the HUD lie wholly inside
 * the window and can be hit.
 */
namespace Tervik.Town.Tests;

public class MeadowTests : TownRun
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(800, 480)]
    [InlineData(3440, 1440)]
    [InlineData(720, 1280)]
    public void Every_button_can_be_reached_at_any_size_of_the_window(int width, int height)
    {
        // Comes before Enter, so that the interface is built for this size.
        Screen.SetSize(new(width, height));
        Enter();
        var buttons = HUD.GetAllInChildren<Button>();
        Assert.True(buttons.Count >= 3);
        Assert.All(buttons, button =>
        {
            var corners = new Vector3[4];
            ((RectTransform)button.Transform).GetWorldCorners(corners);
            // All four corners are turned into pixels, so a button cut off at one side fails.
            Assert.All(corners, corner => Assert.True(new Rect(0, 0, width, height).Contains(Flat(GUIManager.Camera!.WorldToScreen(corner))), button.ToString()));
            // Being inside is not enough, as something else might lie on top.
            Assert.True(UIProbe.CanBeHit(button.SceneObject), button.ToString());
        });
    }

    static SceneObject HUD => Scenes.Active.Roots.First(thing => thing.Name == "Interface").Find("HUD")!;

    /// <summary>
    /// Drops the depth, which means nothing to a flat rectangle.
    /// </summary>
    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
