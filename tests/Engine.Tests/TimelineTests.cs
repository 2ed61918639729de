/*
 * Checks how a Director plays a Timeline: its tracks move objects, switch them on and off, play
 * sounds or run clips of their own, and at the end the scene is put in order. A test builds
 * tracks, calls Play and steps time with Frames, 0.1 seconds each. Teller is a track made for
 * these tests: its voices write when they begin and end, its mixer the weights, into the static
 * list Told. Events is that list without the weights.
 */
namespace Tervik.Engine.Tests;

public class TimelineTests : FreshRun
{
    readonly Director director;
    readonly SceneObject actor;

    public TimelineTests()
    {
        director = new SceneObject("stage").Add<Director>();
        // A child of the director, where tracks look for their target "actor".
        actor = new("actor", director.Transform);
        Teller.Told.Clear();
    }

    [Fact]
    public void An_actor_stays_where_the_scene_led_it_and_its_limbs_come_to_rest()
    {
        var arm = new SceneObject("arm", actor.Transform);
        var animator = actor.Add<Animator>();
        // The pose that the arm returns to when no track holds it.
        animator.Controller = new() { States = { ["Idle"] = new() { Clip = Clip("arm", "0: 0 1 0") } } };
        var track = new AnimationTrack { Target = "actor" };
        track.Add(new() { Animation = Clip("", "0: 0 0 0, 1: 4 0 0 linear") });
        // Holds the arm from 0.5 to 0.7 seconds, while the other clip moves the actor itself,
        // which is the part with the empty name.
        track.Add(new() { Animation = Clip("arm", "0: 0 0 5"), Start = 0.5f, Length = 0.2f });
        director.Play(new() { Tracks = { track }, Length = 1.5f });

        // At 0.6 seconds the actor has gone 0.6 * 4 = 2.4 and the arm is held by its clip.
        Frames(6);
        Assert.Equal((2.4f, new(0, 0, 5)), (MathF.Round(actor.Transform.LocalPosition.X, 3), arm.Transform.LocalPosition));
        Frames(7);
        Assert.Equal(4, actor.Transform.LocalPosition.X, 0.001f);
        // At 1.7 seconds the scene of 1.5 is over. The arm is back in the animator's pose, but the
        // actor keeps its place, which no idle clip moves.
        Frames(4);
        Assert.False(director.IsPlaying);
        Assert.Equal((4, Vector3.UnitY), (MathF.Round(actor.Transform.LocalPosition.X, 3), arm.Transform.LocalPosition));
    }

    [Fact]
    public void An_object_is_there_only_during_its_clips()
    {
        var track = new ActivationTrack { Target = "actor" };
        track.Add(new() { Start = 0.2f, Length = 0.3f });
        director.Play(new() { Tracks = { track }, Length = 1 });
        var seen = "";
        for (var frame = 0; frame < 11; frame++)
        {
            // Looks before it steps, so sign n stands for n tenths of a second: on from 0.2 to
            // 0.4, off from 0.5, and on again at 1.0, when the scene is over and the object gets
            // back its former state.
            seen += actor.IsOn ? "#" : ".";
            Frames(1);
        }
        Assert.Equal("..###.....#", seen);
    }

    [Fact]
    public void Overlapping_clips_blend_and_their_mixer_sees_the_weights()
    {
        var track = new Teller();
        track.Add(new() { Name = "a", Length = 1, FadeOut = 0.5f });
        track.Add(new() { Name = "b", Length = 1, Start = 0.5f, FadeIn = 0.5f });
        director.Play(new() { Tracks = { track } });
        // At 0.7 seconds b has faded in for 0.2 of its 0.5, which is 0.4, and a has 0.3 of 0.5
        // left, which is 0.6.
        Frames(7);
        Assert.Equal("weights a 0.6, b 0.4", Teller.Told[^1]);
        // No length is given, so the scene ends with its last clip at 1.5 seconds.
        Frames(10);
        Assert.Equal(["a plays", "b plays", "a ends", "b ends"], Events);
    }

    [Fact]
    public void A_clip_shorter_than_a_frame_is_not_missed()
    {
        var track = new Teller();
        // Lies between the frames at 0.1 and 0.2, so no frame falls within it. It must still begin
        // and end, in that order.
        track.Add(new() { Name = "a", Start = 0.12f, Length = 0.01f });
        director.Play(new() { Tracks = { track }, Length = 1 });
        Frames(4);
        Assert.Equal(["a plays", "a ends"], Events);
    }

    [Fact]
    public void It_tells_once_that_it_stopped_and_can_play_another_scene()
    {
        var first = new Timeline { Length = 0.3f };
        var stops = 0;
        director.Stopped += stopped =>
        {
            stops++;
            // Changes the timeline from within the event. That must neither start it nor lead to a
            // second event.
            stopped.Timeline = first;
        };
        director.Play(new Timeline { Length = 0.5f });
        Frames(2);
        director.Pause();
        // Paused at 0.2, time stands still for nine frames. Play without a timeline goes on from
        // there, and four more frames pass the end at 0.5.
        Frames(9);
        Assert.Equal((0, 0.2f), (stops, MathF.Round(director.Time, 3)));
        director.Play();
        Frames(4);
        // The scene has already stopped, so this must tell nobody again.
        director.Stop();
        Assert.Equal((1, first, false), (stops, director.Timeline, director.IsPlaying));
    }

    [Fact]
    public void A_clip_may_end_the_scene_or_begin_another()
    {
        var (track, next) = (new Teller(), new Timeline { Length = 9 });
        // Starts the next scene while the old one is still in the midst of ending a clip. The rest
        // of the old scene is dropped, so b never plays.
        track.Add(new() { Name = "a", Done = () => director.Play(next) });
        track.Add(new() { Name = "b", Start = 1 });
        director.Play(new() { Tracks = { track } });
        Frames(15);
        Assert.Equal((next, true), (director.Timeline, director.IsPlaying));
        Assert.Equal(["a plays", "a ends"], Events);
    }

    [Fact]
    public void A_clip_that_fails_at_the_end_leaves_no_one_waiting()
    {
        var (bad, track) = (new Teller(), new ActivationTrack { Target = "actor" });
        bad.Add(new() { Name = "a", Done = () => throw new InvalidOperationException("no") });
        var isStopped = false;
        director.Stopped += _ => isStopped = true;
        // The failing track comes first, so its exception strikes before the other track is done.
        // The actor, kept off by a track without clips, must be switched on all the same, and
        // Stopped must be raised.
        director.Play(new() { Tracks = { bad, track }, Length = 1 });
        Frames(5);
        director.Stop();
        Assert.Equal((true, true), (isStopped, actor.IsOn));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_track_can_be_bound_to_another_object()
    {
        var other = new SceneObject("other");
        var track = new ActivationTrack { Target = "actor" };
        Assert.Same(actor, director.GetBinding(track));
        director.SetBinding(track, other.Transform);
        director.Play(new() { Tracks = { track }, Length = 1 });
        // Play takes effect at once, without a frame. The bound object replaces the one named by
        // Target, which is left alone.
        Assert.Equal((true, false), (actor.IsOn, other.IsOn));
        director.Stop();
        Assert.True(other.IsOn);
        other.DestroyNow();
        // A binding to a destroyed object gives null and doesn't fall back to the actor.
        Assert.Null(director.GetBinding(track));
    }

    [Fact]
    public void A_sound_plays_as_long_as_its_clip()
    {
        var track = new AudioTrack();
        // As many frames as the rate make one second, with two samples each. The clip sets no
        // length and takes that of its sound.
        track.Add(new() { Sound = new("hum", AudioClip.Rate, () => new float[2 * AudioClip.Rate]) });
        var timeline = new Timeline { Tracks = { track } };
        Assert.Equal(1, timeline.Length);
        director.Play(timeline);
        Frames(12);
        Assert.False(director.IsPlaying);
    }

    [Fact]
    public void A_designer_writes_a_scene_as_text()
    {
        Assets.Open(new([("scenes/greeting.json", System.Text.Encoding.UTF8.GetBytes("""
            {
              "type": "Timeline",
              "tracks": [
                { "type": "AnimationTrack", "target": "actor", "clips": [{ "animation": { "parts": { "": { "move": "0: 0 0 0, 0.5: 2 0 0" } } } }] },
                { "type": "ActivationTrack", "target": "actor", "clips": [{ "start": 0.1, "length": 0.2 }] }
              ]
            }
            """))]));
        Assert.Empty(Assets.LoadAll());
        director.Play(Assets.Get<Timeline>("greeting"));
        // Already off before the first frame, as its clip begins only at 0.1.
        Assert.False(actor.IsOn);
        // At 0.6 seconds the scene, which lasts until the last key at 0.5, is over: the actor is
        // on again and stays at 2.
        Frames(6);
        Assert.Equal((true, 2), (actor.IsOn, MathF.Round(actor.Transform.LocalPosition.X, 3)));
    }

    /// <summary>
    /// Evaluated anew at each use, so it shows what was told up to then.
    /// </summary>
    static IEnumerable<string> Events => Teller.Told.Where(told => !told.StartsWith("weights", StringComparison.Ordinal));

    static AnimationClip Clip(string part, string move) => new() { Parts = { [part] = new() { Move = Keys.Parse(move) } } };

    sealed class Teller : TimelineTrack<Teller.Clip>
    {
        public static readonly List<string> Told = [];

        protected override TimelineBehaviour CreateTrackMixer(Director graph, SceneObject owner, int inputCount) => new Mixer();

        public sealed class Clip : TimelineClip
        {
            public string Name = "";
            public Action? Done;
            protected override TimelineBehaviour CreatePlayable(Director graph, SceneObject owner) => new Voice(Name, Done);
        }

        sealed class Voice(string name, Action? done) : TimelineBehaviour
        {
            public string Name => name;
            protected override void OnBehaviourPlay(in TimelineFrame frame) => Told.Add($"{name} plays");

            protected override void OnBehaviourPause(in TimelineFrame frame)
            {
                Told.Add($"{name} ends");
                // Called after the note is written, so "ends" is told even if the action throws.
                done?.Invoke();
            }
        }

        sealed class Mixer : TimelineBehaviour
        {
            /// <summary>
            /// Clips without weight are left out, so the text names just those heard at the time.
            /// The cast holds because the track's clips make nothing but voices, and the invariant
            /// format keeps the decimal point in every culture.
            /// </summary>
            protected override void ProcessFrame(in TimelineFrame frame) =>
                Told.Add("weights " + string.Join(", ", Inputs.Where(input => input.Weight > 0).Select(input => FormattableString.Invariant($"{((Voice)input.Behaviour).Name} {MathF.Round(input.Weight, 2)}"))));
        }
    }
}
