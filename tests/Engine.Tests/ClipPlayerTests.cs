/*
 * Drives a ClipPlayer by name and reads the pose of the lid, or of a vane, after a number of
 * frames of 0.1 seconds each. The constructor gives every test a box with two clips, of which
 * Normal already plays when the test begins, and collects the names of ended clips in one list.
 */
namespace Tervik.Engine.Tests;

public class ClipPlayerTests : FreshRun
{
    readonly SceneObject lid;
    readonly ClipPlayer player;
    readonly List<string> ended = [];

    public ClipPlayerTests()
    {
        var box = SceneObject.NewTemplate("box", isRect: false);
        lid = SceneObject.NewTemplate("lid", isRect: false, box.Transform);
        player = box.Add<ClipPlayer>();
        player.Clips = new() { ["Normal"] = Clip("0: 0 0 0"), ["Pressed"] = Clip("0: 0 0 0, 0.4: 0 -2 0 linear") };
        player.Ended += ended.Add;
        // The box enters the scene last, so that the player starts with its clips and the listener
        // in place.
        box.MoveTo(Scenes.Active);
    }

    [Fact]
    public void It_plays_by_name_and_tells_the_end()
    {
        Assert.Equal(("Normal", 0.4f, 0), (player.Current, player.LengthOf("Pressed"), player.LengthOf("Bent")));
        player.Play("Pressed");
        // An unknown name has length 0 and does not disturb what plays: 0.2 of 0.4 seconds into
        // Pressed, the lid is halfway to -2.
        player.Play("Bent");
        Frames(2);
        Assert.True(player.IsPlaying);
        Assert.Equal(-1, lid.Transform.LocalPosition.Y, 0.001f);
        Frames(5);
        Assert.Equal((false, -2), (player.IsPlaying, lid.Transform.LocalPosition.Y));
        Assert.Equal("Pressed", ended[^1]);
        var ends = ended.Count;
        Frames(5);
        Assert.Equal(ends, ended.Count);
        player.Stop();
        Assert.Equal(Vector3.Zero, lid.Transform.LocalPosition);
    }

    [Fact]
    public void What_is_switched_on_or_off_waits_for_its_second()
    {
        player.Clips["Open"] = new() { Parts = { ["lid"] = new() { Show = Keys.Parse("0: on, 0.4: off, 0.8: on") } } };
        player.Play("Open");
        var seen = "";
        for (var i = 0; i < 10; i++)
        {
            Frames(1);
            seen += lid.IsOn ? "+" : "-";
        }
        // Nothing is blended between on and off: frames 1 to 3 come before 0.4 seconds, 4 to 7
        // before 0.8, and the last three after it.
        Assert.Equal("+++----+++", seen);
    }

    [Fact]
    public void It_can_begin_in_the_middle_and_blend_over()
    {
        player.Play("Pressed", from: 0.4f);
        Frames(1);
        Assert.Equal(-2, lid.Transform.LocalPosition.Y);
        player.Play("Normal", fade: 0.2f);
        Frames(1);
        // Halfway through the fade the lid is halfway between the pose it had, -2, and that of
        // Normal, 0.
        Assert.Equal(-1, lid.Transform.LocalPosition.Y, 0.001f);
        Frames(2);
        Assert.Equal(0, lid.Transform.LocalPosition.Y, 0.001f);
    }

    [Fact]
    public void An_endless_movement_rests_while_nobody_sees_it_and_goes_on_where_it_would_be()
    {
        var turning = new AnimationClip { Loop = true, Parts = { [""] = new() { Turn = Keys.Parse("0: 0 0 0, 10: 0 100 0 linear") } } };
        var vane = new SceneObject("vane");
        vane.Add<ParticleSystem>().IsLooping = true;
        vane.Add<ParticleRenderer>();
        var player = vane.Add<ClipPlayer>();
        player.Clips = new() { ["turn"] = turning, ["open"] = new() { Parts = { [""] = new() { Turn = Keys.Parse("0: 0 0 0, 1: 0 100 0 linear") } } } };
        player.Play("turn");
        var (camera, picture) = (new SceneObject().Add<Camera>(), new Picture());

        Assert.Equal((10, 20), (Turn(0, 10), Turn(0, 10)));
        // The vane turns 1 degree a frame. Out of sight it stays at 20, but its time runs on: seen
        // again, it has made up the ten hidden frames and turned ten more, 40 in all.
        Assert.Equal(20, Turn(1000, 10));
        Assert.Equal(40, Turn(0, 10));

        // What begins meanwhile begins at its beginning.
        Turn(1000, 50);
        player.Play("open");
        // A clip that does not loop moves even unseen, 10 degrees a frame, and the 50 hidden
        // frames before it do not count.
        Assert.Equal(10, Turn(1000, 1));

        int Turn(float place, int frames)
        {
            camera.Transform.Position = new(place, 0, 10);
            for (var i = 0; i < frames; i++)
            {
                picture.Gather(camera);
                Frames(1);
            }
            return (int)MathF.Round(vane.Transform.LocalAngles.Y);
        }
    }

    static AnimationClip Clip(string move) => new() { Parts = { ["lid"] = new() { Move = Keys.Parse(move) } } };
}
