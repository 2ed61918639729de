/*
 * Checks how axes clear trees: several in one sweep, none on closed land, and with axes bought on
 * the way. The constructor lists the open oaks by distance from the origin, so trees[0] to
 * trees[2] are the nearest three.
 */
namespace Tervik.Town.Tests.Debris;

public class DebrisTests : SweepRun
{
    /// <summary>The trees that the player can reach, beginning in the middle of the town.</summary>
    readonly List<EntityGarbage> trees;

    public DebrisTests() => trees = [.. All("oak").Cast<EntityGarbage>().Where(IsOpen).OrderBy(tree => tree.ViewObjectWorldPosition.Length())];

    [Fact]
    public void An_axe_clears_one_tree_after_the_other_and_leaves_planks()
    {
        var planks = Count("plank");
        Tap(trees[0]);
        Sweep(The("axe"), trees[0], trees[2]);
        // Two trees cost two axes and bring four planks. Both are booked right after the sweep,
        // before the trees have fallen.
        Assert.Equal((1, planks + 4), (Count("axe"), Count("plank")));
        Play(5);
        Assert.True(trees[0].IsDestroyed && trees[2].IsDestroyed);
        Assert.False(trees[1].IsDestroyed);
    }

    [Fact]
    public void Trees_on_land_that_is_closed_stay()
    {
        // The closed spruce nearest to the first oak, so that one sweep can reach both.
        var closed = All("spruce").Where(tree => !IsOpen(tree)).MinBy(tree => Vector3.Distance(tree.ViewObjectWorldPosition, trees[0].ViewObjectWorldPosition))!;
        Tap(trees[0]);
        Sweep(The("axe"), trees[0], closed);
        Assert.Equal(2, Count("axe"));
    }

    [Fact]
    public void Tools_that_were_bought_but_found_no_use_stay_with_the_player()
    {
        Spend("axe");
        Tap(trees[0]);
        Sweep(The("axe"), trees[0], trees[2]);
        Play(0.5);
        // One of the two trees disappears before the purchase, so one bought axe is left over.
        trees[2].Destroy(isClearing: false, removeViewObject: true);
        Click("Buy");
        Play(5);
        Assert.True(trees[0].IsDestroyed);
        Assert.Equal(1, Count("axe"));
    }

    [Fact]
    public void Each_tree_falls_in_its_own_way_even_after_others_are_gone()
    {
        Scenes.Find<EntityCollectableAnimations>()!.Destroy();
        Play(0.1);
        foreach (var tree in trees.Take(3))
        {
            tree.Collect(forced: true);
            // Collect closes the tree to clicks at once, while it is destroyed only later.
            Assert.False(IsOpen(tree));
            Play(5);
            Assert.True(tree.IsDestroyed);
        }
    }

    static bool IsOpen(EntityBase tree) => tree.GetData<ComponentMapObjectData>()!.IsClickable;
}
