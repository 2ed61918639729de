namespace Tervik.Town.Tests;

public class MeadowTests : TownRun
{
    [Fact]
    public void A_new_player_is_shown_what_to_tap_and_a_known_one_is_not()
    {
        Enter();
        Play(1);
        Assert.Equal("field", Shown());
        // He harvests all fields, and sows one.
        foreach (var count in new[] { 3, 1 })
        {
            var fields = PlayerEntities.Current.GetEntities<EntityFarm>();
            fields.Reverse();
            fields[0].GetViewComponent<MapObject>()!.OnTap();
            Play(1.5);
            Press(UIProbe.PixelOf(UIFeedBase.GetItemObject(null, true)!));
            foreach (var field in fields.Take(count))
            {
                Move(PixelOf(field.ViewObjectWorldPosition));
                Play(0.1);
            }
            Release();
            Play(1.5);
            Assert.Equal(count > 1 ? "field" : null, Shown());
            Press(Key.Escape);
            Play(0.5);
        }
        Assert.Null(Shown());

        ComeBack();
        Play(1);
        Assert.Null(Shown());
    }

    [Fact]
    public void Nobody_is_shown_how_to_harvest_with_an_axe()
    {
        Enter();
        Thing("oak").OnTap();
        Play(1.5);
        Assert.NotNull(UIFeedBase.CurrentFeedWindow);
        Assert.Equal("field", Shown());
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(800, 480)]
    [InlineData(3440, 1440)]
    [InlineData(720, 1280)]
    public void Every_button_can_be_reached_at_any_size_of_the_window(int width, int height)
    {
        Screen.SetSize(new(width, height));
        Enter();
        var buttons = HUD.GetAllInChildren<Button>();
        Assert.True(buttons.Count >= 3);
        Assert.All(buttons, button =>
        {
            var corners = new Vector3[4];
            ((RectTransform)button.Transform).GetWorldCorners(corners);
            Assert.All(corners, corner => Assert.True(new Rect(0, 0, width, height).Contains(Flat(GUIManager.Camera!.WorldToScreen(corner))), button.ToString()));
            Assert.True(UIProbe.CanBeHit(button.SceneObject), button.ToString());
        });
    }

    static SceneObject HUD => Scenes.Active.Roots.First(thing => thing.Name == "Interface").Find("HUD")!;

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);

    /// <summary>What the lesson points at.</summary>
    static string? Shown() => FloatingGUI.GetTarget(Scenes.Find<Tutorial>())?.Name;
}
