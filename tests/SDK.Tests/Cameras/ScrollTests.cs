/*
 * Tests dragging and flicking the map, mostly by repeating one stroke at several frame rates and
 * comparing where the ground ends up. Distances are measured on the ground through PointCamera and
 * PointMouse. A gesture starts with a press, and the map needs some frames after the release
 * before it rests.
 */
namespace Tervik.SDK.Tests.Cameras;

public class ScrollTests : CameraRun
{
    static readonly Vector2 stroke = new(300, -120);

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void The_ground_that_was_grabbed_stays_under_the_pointer(int rate)
    {
        Press(Middle, 1f / rate);
        var grabbed = GameCamera.PointMouse();
        for (var t = 0f; t < 0.5f; t += 1f / rate)
        {
            Move(Middle + stroke * t, 1f / rate);
            // The camera may lag behind the pointer at first; after 0.3 s the grabbed ground must
            // be under it again.
            if (t > 0.3f)
                AssertNear(grabbed, GameCamera.PointMouse(), 0.05f);
        }
        Assert.True(GameCamera.PointCamera().Length() > 1);
    }

    [Fact]
    public void A_stroke_takes_the_map_equally_far_at_every_frame_rate()
    {
        var ends = new[] { 20, 30, 60, 144 }.Select(rate => Flick(rate)).ToList();
        // The end at 60 frames per second is the measure, and the others may differ by 8 per cent
        // of its length.
        foreach (var end in ends)
            AssertNear(ends[2], end, 0.08f * ends[2].Length());
    }

    [Fact]
    public void Nothing_jerks_from_the_first_move_to_the_rest()
    {
        var places = new List<Vector3>();
        Press(Middle, 1 / 60f);
        for (var i = 1; i <= 30; i++)
        {
            Move(Middle + stroke * (i / 60f), 1 / 60f);
            places.Add(GameCamera.PointCamera());
        }
        Release(1 / 60f);
        for (var i = 0; i < 60; i++)
        {
            Frames(1, 1 / 60f);
            places.Add(GameCamera.PointCamera());
        }
        var steps = places.Zip(places.Skip(1), Vector3.Distance).ToList();
        // This step lies late in the drag, when the pointer has been moving evenly for 26 frames,
        // and serves as the normal speed.
        var usual = steps[25];
        Assert.All(steps, step => Assert.InRange(step, 0, 1.8f * usual));
        // Neighbouring steps may differ by one normal step at most, which a sudden start or stop
        // would exceed.
        Assert.All(steps.Zip(steps.Skip(1)), pair => Assert.InRange(MathF.Abs(pair.First - pair.Second), 0, usual));
        // One second after the release the map must stand still exactly, not creep on.
        Assert.Equal(0, steps[^1]);
    }

    [Fact]
    public void A_drag_goes_on_after_a_frame_that_took_no_time()
    {
        Press(Middle);
        Move(Middle + stroke / 4);
        // This frame lasts 0 s. A speed found by dividing by that would be infinite or not a
        // number, and the final distance would leave its range.
        Move(Middle + stroke / 2, 0);
        Move(Middle + stroke);
        Release();
        Frames(60, 0.02f);
        Assert.InRange(GameCamera.PointCamera().Length(), 5, 30);
    }

    [Fact]
    public void The_map_rests_under_a_long_press_that_follows_a_flick()
    {
        Press(Middle);
        Move(Middle + stroke / 4);
        Release();
        // Two seconds let the flick run out, so that any movement after this comes from the long
        // press.
        Frames(100, 0.02f);
        var view = GameCamera.PointCamera();
        GameCamera.OnClickBeginCharge += () => true;
        Press(Middle);
        for (var i = 0; i < 60; i++)
        {
            Frames(1, 0.02f);
            AssertNear(view, GameCamera.PointCamera());
        }
    }

    [Fact]
    public void A_camera_at_rest_makes_no_garbage()
    {
        // The first frames may still allocate things that are made once; they stay out of the
        // measurement.
        Frames(10);
        Assert.Equal(0, GarbageOf(() => Frames(100)));
    }

    /// <summary>
    /// Makes the stroke in about 0.2 s at the given rate. The last move is fed together with the
    /// release: at 20 frames per second, 3 moves and the releasing frame make 4 frames. The camera
    /// goes back to the origin first, since the flicks of one test share it.
    /// </summary>
    Vector3 Flick(int rate)
    {
        Camera.ScrollTo(Vector3.Zero);
        Frames(1);
        Press(Middle, 1f / rate);
        var frames = rate / 5;
        for (var i = 1; i < frames; i++)
            Move(Middle + stroke * i / frames, 1f / rate);
        Input.FeedMove(Middle + stroke);
        Release(1f / rate);
        Frames(2 * rate, 1f / rate);
        return GameCamera.PointCamera();
    }
}
