/*
 * Plays through debris that takes several steps: leaf piles rubbed away heap by heap, and a fallen
 * tree that needs three tools in turn. Tests pick a thing with All, work on it with Rub or with
 * Tap and Sweep, and compare the player's items with counts taken before.
 */
namespace Tervik.Town.Tests.Debris;

public class ClearingTests : SweepRun
{
    [Fact]
    public void Leaves_are_rubbed_away_heap_by_heap_and_something_flies_out()
    {
        var (pile, coins) = (All("leaf-pile")[0], Count("coin"));
        Rub(pile, heaps: 6);
        Assert.True(pile.IsDestroyed);
        Assert.Equal(coins + 5, Count("coin"));
        Assert.Null(UIFeedBase.CurrentFeedWindow);
        Play(3);
        var nail = Assert.Single(ItemObject.Items);
        Assert.InRange(nail.Transform.Position.Y, -0.1f, 0.1f);
        var nails = Count("nail");
        // Aims a little above the nail's position, which lies at ground level.
        Click(PixelOf(nail.Transform.Position + new Vector3(0, 0.3f, 0)));
        Play(1);
        Assert.Equal(nails + 1, Count("nail"));
    }

    [Fact]
    public void Who_stops_half_way_finds_all_leaves_again()
    {
        var (pile, coins) = (All("leaf-pile")[0], Count("coin"));
        Rub(pile, heaps: 2);
        Assert.False(pile.IsDestroyed);
        Assert.Equal(coins, Count("coin"));
        // Letting go early restores the heaps that were already rubbed away, so no half-cleared
        // pile remains.
        Assert.All(pile.GetViewComponentsInChildren<ClearableObjectItem>()!, heap => Assert.Equal((ClearableObjectItem.ClearState.Uncleared, 1f), (heap.State, heap.Life)));
    }

    [Fact]
    public void A_fallen_tree_takes_two_axes_and_a_shovel_and_is_told_gone_once()
    {
        var (tree, gone) = ((EntityComplexCollectable)All("fallen-tree")[0], 0);
        EntityComplexCollectable.OnLastStep += _ => gone++;
        GameCamera.Instance.ShowInstant(tree.ViewObjectWorldPosition, false);
        var (axes, shovels) = (Count("axe"), Count("shovel"));
        // Pairs each tool with the part of the body that shows after it; the last has none,
        // because the tree is gone then.
        foreach (var (tool, look) in new[] { ("axe", "Trunk"), ("axe", "Roots"), ("shovel", "") })
        {
            // Checked before each tool, so the event can't come ahead of the last step.
            Assert.Equal(0, gone);
            Tap(tree);
            Sweep(The(tool), tree);
            Play(5);
            if (look != "")
                Assert.True(tree.ViewGameObject!.Find($"Body/{look}")!.IsActive);
        }
        Assert.Equal((axes - 2, shovels - 1, 1), (Count("axe"), Count("shovel"), gone));
        Assert.True(tree.IsDestroyed);
    }

    [Fact]
    public void The_end_of_a_tree_is_told_once_however_often_its_look_is_set()
    {
        var (tree, gone) = ((EntityComplexCollectable)All("fallen-tree")[0], 0);
        EntityComplexCollectable.OnLastStep += _ => gone++;
        // Five changes are more than the three steps that the tree has, so the surplus ones must
        // not tell its end again.
        for (var i = 0; i < 5; i++)
            tree.StateChange(EntityState.UPGRADE);
        Assert.Equal((1, EntityState.NONE), (gone, tree.CurrentEntityState));
    }

    void Rub(EntityBase pile, int heaps)
    {
        Tap(pile);
        // The tool stays pressed until Release, so one drag passes over the heaps; 1.1 seconds
        // over a heap is enough to clear it.
        Press(UIProbe.PixelOf(UIFeedBase.GetItemObject(null, false)!));
        foreach (var heap in pile.GetViewComponentsInChildren<ClearableObjectItem>()!.Take(heaps))
        {
            Move(PixelOf(heap.Transform.Position + new Vector3(0, 0.15f, 0)));
            Play(1.1);
        }
        Release();
        Play(0.2);
    }
}
