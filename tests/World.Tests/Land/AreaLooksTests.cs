/*
 * Checks what the player sees of land: the mark on a chosen area, the overlay on the ground,
 * fences and the animation where land is cleared. Show highlights an area, waits 20 frames and
 * returns the mesh that Mark reads from AreaSelection. The areas come from Territory, 8 by 8 cells
 * each, in two rows of three.
 */
namespace Tervik.World.Tests.Land;

public class AreaLooksTests : Territory
{
    [Fact]
    public void The_chosen_area_is_marked_until_the_player_scrolls()
    {
        AreaManager.ShowHighlight(Land(1));
        Frames(40);
        Assert.Equal(new(8, 0, 8), Mark!.Positions.Aggregate(Vector3.Max) - Mark.Positions.Aggregate(Vector3.Min));
        Drag(new(400, 300), new(300, 300));
        Frames(20);
        Assert.Null(Mark);
        Assert.Empty(Selection.SceneObject.GetAllInChildren<MonoBase>());
    }

    [Fact]
    public void The_last_marks_are_kept_and_that_of_opened_land_fades_out()
    {
        var first = Show(1);
        Show(2);
        Assert.Same(first, Show(1));
        Land(1).Unlocked = true;
        AreaManager.ShowHighlight(null);
        // So short a frame that the mark is still fading: a child of the selection now holds the
        // old mesh.
        Frames(1, 0.02f);
        Assert.Same(first, Selection.GetInChildren<MonoBase>()!.Get<MeshRenderer>()!.Mesh);
        foreach (var index in new[] { 2, 4, 0, 3, 5 })
            Show(index);
        var second = Show(2);
        Show(1);
        // Land 2 was shown just before land 1 and still gets a new mesh, so recent use alone
        // doesn't keep one.
        Assert.NotSame(second, Show(2));
    }

    [Fact]
    public void The_ground_follows_what_is_open_once_for_many_changes()
    {
        // Created switched off, so that the renderer is there before the overlay starts.
        var overlay = new SceneObject("overlay") { IsOn = false }.Add<AreaOverlay>();
        overlay.SceneObject.Add<MeshRenderer>();
        overlay.SceneObject.IsOn = true;
        overlay.UpdateGrid(Map.Instance.Center, 24, 16);
        Land(1).Unlocked = true;
        Frames(1);
        Land(4).Unlocked = true;
        var renderer = overlay.Get<MeshRenderer>()!;
        Frames(1);
        // One frame after the second change nothing is built yet. The mesh comes within three more
        // frames and then stays the same object, so both changes cost one build.
        Assert.Null(renderer.Mesh);
        Frames(3);
        var shown = renderer.Mesh;
        Assert.NotNull(shown);
        Frames(20);
        Assert.Same(shown, renderer.Mesh);
    }

    /// <summary>
    /// Each text tells whether the fence stands before and after land 1 opens. With a single area
    /// in Dependencies, any and all come to the same, and an area shares its state with itself both
    /// times.
    /// </summary>
    [Theory]
    [InlineData(AreaDecorElement.ShowMode.ShowWhenAnyClosed, "yes no")]
    [InlineData(AreaDecorElement.ShowMode.HideWhenAnyClosed, "no yes")]
    [InlineData(AreaDecorElement.ShowMode.ShowWhenClosed, "yes no")]
    [InlineData(AreaDecorElement.ShowMode.ShowWhenAllClosed, "yes no")]
    [InlineData(AreaDecorElement.ShowMode.ShowWhenOpenable, "yes no")]
    [InlineData(AreaDecorElement.ShowMode.ShowWhenAllSameUnlockedState, "yes yes")]
    [InlineData(AreaDecorElement.ShowMode.ShowAlways, "yes yes")]
    [InlineData(AreaDecorElement.ShowMode.HideAlways, "no no")]
    public void A_fence_stands_as_long_as_its_land_is_closed(AreaDecorElement.ShowMode mode, string expected)
    {
        var fence = new SceneObject("fence") { IsOn = false }.Add<AreaDecorElement>();
        (fence.Dependencies, fence.Mode) = ([Land(1)], mode);
        fence.SceneObject.IsOn = true;
        Land(1).ApplyUnlockStatus();
        var before = fence.SceneObject.IsOn;
        Land(1).Unlocked = true;
        Assert.Equal(expected, $"{(before ? "yes" : "no")} {(fence.SceneObject.IsOn ? "yes" : "no")}");
    }

    [Fact]
    public void Something_goes_on_where_land_is_being_cleared_also_after_loading()
    {
        Land(1).TryUnlock();
        Land(4).TryUnlock();
        Reopen();
        var control = Assets.Get<Template>("works").Copy<ZoneProgressAnimationControl>();
        var works = Assert.Single(control.SceneObject.GetAllInChildren<ZoneProgressAnimation>());
        // Land 4 spans x from -4 to 4 and z from 0 to 8, so its middle is (0, 0, 4) and the
        // animation is stretched to 8 by 8.
        Assert.Equal((new Vector3(0, 0, 4), new Vector3(8, 1, 8)), (works.Transform.Position, works.Transform.LocalScale));
        Play(101);
        Assert.Empty(control.SceneObject.GetAllInChildren<ZoneProgressAnimation>());
    }

    static AreaSelection Selection => AreaSelection.Instance!;
    static FlatMesh? Mark => Selection.Get<MeshRenderer>()!.Mesh;

    static FlatMesh Show(int index)
    {
        AreaManager.ShowHighlight(Land(index));
        Frames(20);
        return Mark!;
    }
}
