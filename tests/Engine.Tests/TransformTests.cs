/*
 * Checks how transforms turn local values into places in the world: angles and rotations, parents,
 * mirroring, anchored rectangles and the order of siblings. Each test builds a small tree of scene
 * objects, changes local values and reads back the world values that follow. Close allows a
 * thousandth of a unit, since rotations leave rounding errors, and Counter notes what a parent
 * hears about its children's order.
 */
namespace Tervik.Engine.Tests;

public class TransformTests : FreshRun
{
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 225, 0)]
    [InlineData(-80, 20, 170)]
    [InlineData(90, 40, 0)]
    public void Angles_survive_the_way_through_a_rotation(float x, float y, float z)
    {
        var rotation = Angles.ToRotation(new(x, y, z));
        var again = Angles.ToRotation(Angles.Of(rotation));
        // A quaternion and its negative are the same rotation, so the sign of the dot product
        // doesn't count. The angles aren't compared, since at 90 degrees about X different angles
        // can give one rotation.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(rotation, again)), 1e-3f);
    }

    [Fact]
    public void The_camera_angles_look_where_the_design_says()
    {
        var camera = new SceneObject().Transform;
        camera.LocalAngles = new(30, 225, 0);
        Close(new(-0.7071f, 0, 0.7071f), camera.Right);
        Close(new(-0.6124f, -0.5f, -0.6124f), camera.Forward);
    }

    [Fact]
    public void A_new_parent_can_leave_the_place_in_the_world_as_it_was()
    {
        var parent = new SceneObject().Transform;
        (parent.LocalPosition, parent.LocalAngles, parent.LocalScale) = (new(5, 1, 0), new(0, 90, 0), new(2));
        var child = new SceneObject().Transform;
        child.LocalPosition = new(1, 2, 3);
        child.SetParent(parent);
        Close(new(1, 2, 3), child.Position);
        // A parent's scale of 2 would double the child, so SetParent has to change the child's
        // local values to keep this at 1.
        Close(Vector3.One, child.Scale);

        parent.LocalPosition += Vector3.UnitX;
        Close(new(2, 2, 3), child.Position);
        // The child already hangs under this parent, so the call would close a ring.
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(child));
    }

    [Fact]
    public void What_stands_in_a_mirrored_thing_can_still_be_turned_and_moved_in_the_world()
    {
        var house = new SceneObject { Transform = { LocalAngles = new(0, 90, 0), LocalScale = new(-1, 1, 1) } }.Transform;
        var sign = new SceneObject("", house).Transform;
        var turn = Angles.ToRotation(new(30, 225, 10));
        sign.Rotation = turn;
        // This mirroring cancels that of the house, so the axes must land just where the bare
        // rotation takes them.
        sign.LocalScale = new(-1, 1, 1);
        foreach (var axis in new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ })
            Close(Vector3.Transform(axis, turn), sign.ToWorld(axis));
        Close(Vector3.Transform(Vector3.UnitZ, turn), sign.Forward);

        var before = sign.World;
        sign.SetParent(null);
        Close(Vector3.Transform(Vector3.One, before), sign.ToWorld(Vector3.One));
    }

    [Fact]
    public void Rectangles_follow_their_anchors()
    {
        var window = SceneObject.NewRect("window").Rect!;
        window.SizeDelta = new(400, 200);
        var bar = SceneObject.NewRect("bar", window).Rect!;
        (bar.AnchorMin, bar.AnchorMax, bar.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1));
        (bar.SizeDelta, bar.AnchoredPosition) = (new(-20, 30), new(0, -5));
        // The anchors span the window's top edge, so the width is 400 - 20 = 380 and the height 0
        // + 30. The corner is counted from the pivot in the middle of the top edge.
        Assert.Equal(new(-190, -30, 380, 30), bar.Rect);
        Close(new(0, 95, 0), bar.Position);

        window.SizeDelta = new(800, 400);
        Assert.Equal(780, bar.Size.X);
        Close(new(0, 195, 0), bar.Position);

        bar.Pivot = new(0, 0);
        bar.Fill(10);
        // With the pivot in the lower left corner, the position is the window's own corner plus
        // the margin: -400 + 10 and -200 + 10.
        Close(new(-390, -190, 0), bar.Position);
        Assert.Equal(new Vector2(780, 380), bar.Size);
    }

    [Fact]
    public void Only_a_real_change_of_order_is_told()
    {
        var parent = new SceneObject().Transform;
        var (a, b) = (new SceneObject("a", parent).Transform, new SceneObject("b", parent).Transform);
        var changes = parent.SceneObject.Add<Counter>();
        b.ToFront();
        a.ToBack();
        // b already stood last and a first, so neither call moved anything.
        Assert.Equal(0, changes.Times);
        a.ToFront();
        Assert.Equal((1, 0, 1), (changes.Times, b.SiblingIndex, a.SiblingIndex));
    }

    sealed class Counter : Component
    {
        public int Times;
        protected override void OnChildrenChanged() => Times++;
    }

    static void Close(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");
}
