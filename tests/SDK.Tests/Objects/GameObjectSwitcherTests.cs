/*
 * Checks a switcher that shows one child at a time, driven by an index or by a raw number, with
 * children named after their index.
 */
namespace Tervik.SDK.Tests.Objects;

public class GameObjectSwitcherTests : FreshRun
{
    readonly GameObjectSwitcher switcher;

    public GameObjectSwitcherTests()
    {
        var root = new SceneObject("Cursor");
        for (var i = 0; i < 3; i++)
            _ = new SceneObject($"{i}", root.Transform);
        switcher = root.Add<GameObjectSwitcher>();
    }

    string Shown => string.Concat(switcher.Transform.Children.Where(child => child.SceneObject.IsOn).Select(child => child.Name));

    [Theory]
    [InlineData(0, "")]
    [InlineData(100, "0")]
    [InlineData(150, "0")]
    [InlineData(400, "1")]
    [InlineData(600, "1")]
    [InlineData(5000, "1")]
    public void The_child_changes_only_at_exact_values(float value, string shown)
    {
        // Index 1 is stored as 600. From there 0 hides the children and 100 or 150 shows child 0,
        // while 400 and 5000 leave child 1 in place.
        switcher.ObjectIndex = 1;
        Assert.Equal(600, switcher.objectIndexSerialized);
        switcher.objectIndexSerialized = value;
        Frames(1);
        Assert.Equal(shown, Shown);
    }

    [Fact]
    public void Coming_back_it_shows_the_child_it_was_left_with()
    {
        Assert.Equal("", Shown);
        switcher.ObjectIndex = 2;
        switcher.SceneObject.IsOn = false;
        // Another child switched on while the switcher is off must not stay: coming back restores
        // child 2 alone.
        switcher.Transform.Children[0].SceneObject.IsOn = true;
        switcher.SceneObject.IsOn = true;
        Assert.Equal("2", Shown);
    }
}
