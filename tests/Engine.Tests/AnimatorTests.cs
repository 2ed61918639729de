/*
 * Plays clips through an Animator on a small tree, cow over body over head, and reads the outcome
 * from the parts, their colours or the events told. The constructor builds the tree anew for every
 * test. The animator tests then set a controller, whose first state starts by itself, and let time
 * pass with Frames, which moves 0.1 seconds a frame unless told otherwise. The expected numbers
 * rest on that step. The nested components record what reaches them.
 */
namespace Tervik.Engine.Tests;

public class AnimatorTests : FreshRun
{
    readonly SceneObject cow;
    readonly SceneObject head;
    readonly Animator animator;

    public AnimatorTests()
    {
        cow = new("cow");
        head = new("head", new SceneObject("body", cow.Transform).Transform);
        // The head rests at height 1, which shows that a clip's move is added to the rest: halfway
        // through the nod, 1 - 0.5 gives 0.5.
        head.Transform.LocalPosition = new(0, 1, 0);
        animator = cow.Add<Animator>();
    }

    [Fact]
    public void A_part_moves_from_where_it_rests_and_returns_there()
    {
        animator.Controller = new()
        {
            States =
            {
                ["Idle"] = new(),
                ["Nod"] = new() { Clip = Clip("head", new() { Move = Keys.Parse("0: 0 0 0, 1: 0 -1 0 linear") }) },
            },
        };
        animator.Play("Nod");
        Frames(5);
        Assert.Equal(0.5f, head.Transform.LocalPosition.Y, 0.001f);
        Frames(10);
        Assert.Equal(0, head.Transform.LocalPosition.Y, 0.001f);
        // Idle has no clip, so the fade leads back to rest: after 0.1 of its 0.2 seconds the head
        // is halfway between 0 and 1.
        animator.CrossFade("Idle", 0.2f);
        Frames(1);
        Assert.Equal(0.5f, head.Transform.LocalPosition.Y, 0.001f);
        Frames(2);
        Assert.Equal(1, head.Transform.LocalPosition.Y);
    }

    [Fact]
    public void States_follow_conditions_and_the_end_of_clips()
    {
        // After counts in lengths of the state, not in seconds: Walk lasts 0.5 seconds, so with
        // speed at 0 it still plays three frames later and has given way after five. Jump has no
        // clip but a Length of its own, and its transition without a condition is taken when that
        // has run out.
        animator.Controller = new()
        {
            Parameters = { ["IsHungry"] = new(ParameterType.Bool), ["speed"] = new(ParameterType.Float), ["Click"] = new(ParameterType.Trigger) },
            States =
            {
                ["Idle"] = new() { Transitions = { new() { To = "Walk", When = Condition.Parse("speed > 0.1, !IsHungry"), Fade = 0 } } },
                ["Walk"] = new() { Clip = Looping(0.5f), Transitions = { new() { To = "Idle", When = Condition.Parse("speed < 0.1"), After = 1, Fade = 0 } } },
                ["Jump"] = new() { Length = 0.3f, Transitions = { new() { To = "Idle", Fade = 0 } } },
            },
            Transitions = { new() { To = "Jump", When = Condition.Parse("Click"), Fade = 0 } },
        };
        animator.SetBool("IsHungry", true);
        animator.SetFloat("speed", 1);
        Assert.Equal("Idle", StateAfter(1));
        animator.SetBool("IsHungry", false);
        Assert.Equal("Walk", StateAfter(1));
        animator.SetFloat("speed", 0);
        Assert.Equal("Walk", StateAfter(3));
        Assert.Equal("Idle", StateAfter(2));
        animator.SetTrigger("Click");
        Assert.Equal("Jump", StateAfter(1));
        // The transition uses the trigger up; otherwise the animator would jump again as soon as
        // it was back in Idle.
        Assert.False(animator.GetBool("Click"));
        Assert.Equal("Idle", StateAfter(4));
    }

    [Fact]
    public void A_fade_shows_both_states_and_tells_which_is_next()
    {
        animator.Controller = new() { States = { ["Idle"] = new() { Clip = Looping(2) }, ["Walk"] = new() { Clip = Looping(0.5f), Speed = 0.5f } } };
        Assert.Equal(0, animator.NextState().Hash);
        animator.CrossFade("Walk", 0.3f);
        Frames(1);
        Assert.True(animator.IsInTransition());
        Assert.True(animator.CurrentState().Is("Idle"));
        Assert.True(animator.NextState().Is("Walk"));
        // Length allows for speed: a clip of 0.5 seconds at half speed lasts 1 second, so a frame
        // adds 0.1 to the normalized time.
        Assert.Equal(1, animator.NextState().Length);
        Frames(2);
        Assert.False(animator.IsInTransition());
        Assert.True(animator.CurrentState() is { IsLooping: true, NormalizedTime: > 0.29f and < 0.31f, TimeLeft: > 0.69f and < 0.71f });
        // Normalized time keeps counting through the loops: 23 frames since the fade began give
        // 2.3, not 0.3.
        Frames(20);
        Assert.Equal(2.3f, animator.CurrentState().NormalizedTime, 0.001f);
    }

    [Fact]
    public void Playing_what_plays_already_goes_on_unless_told_where_to_start()
    {
        animator.Controller = new() { States = { ["Walk"] = new() { Clip = Looping(1) } } };
        Frames(3);
        animator.Play("Walk");
        Assert.Equal(0.3f, animator.CurrentState().NormalizedTime, 0.001f);
        animator.Play("Walk", 0.8f);
        Assert.Equal(0.8f, animator.CurrentState().NormalizedTime, 0.001f);
        // An unknown name is ignored, and Walk goes on.
        animator.Play("Fly");
        Assert.True(animator.CurrentState().Is("Walk"));
        Assert.Equal((true, false, false), (animator.HasState("Walk"), animator.HasState("Walk", 1), animator.HasState("Fly")));
    }

    [Fact]
    public void Turned_around_in_the_middle_of_a_fade_nothing_jumps()
    {
        animator.Controller = new()
        {
            States =
            {
                ["Low"] = new() { Clip = Clip("head", new() { Move = Keys.Parse("0: 0 -1 0") }) },
                ["High"] = new() { Clip = Clip("head", new() { Move = Keys.Parse("0: 0 1 0") }) },
            },
        };
        var last = 0f;
        for (var i = 0; i < 70; i++)
        {
            // Low puts the head at 0 and High at 2. From step 9 on, each call comes while the fade
            // before it, 30 steps long, still runs. An even fade moves 2 / 30, about 0.067, a
            // step, so the limit of 0.12 lets that pass but not a leap to either pose.
            if (i is 1 or 9 or 16 or 24 or 30)
                animator.CrossFade(i % 2 == 0 ? "Low" : "High", 0.3f);
            Frames(1, 0.01f);
            Assert.InRange(MathF.Abs(head.Transform.LocalPosition.Y - last), 0, 0.12f);
            last = head.Transform.LocalPosition.Y;
        }
    }

    [Fact]
    public void Layers_add_up()
    {
        animator.Controller = new()
        {
            States =
            {
                ["Idle"] = new() { Clip = Clip("head", new() { Move = Keys.Parse("0: 0 1 0") }) },
                ["Look"] = new() { Layer = 1, Clip = Clip("head", new() { Move = Keys.Parse("0: 1 0 0") }) },
            },
        };
        Frames(1);
        // The rest and both layers are summed: (0, 1, 0) + (0, 1, 0) + (1, 0, 0). Look starts
        // unasked, as the first state of layer 1.
        Assert.Equal(new(1, 2, 0), head.Transform.LocalPosition);
        Assert.True(animator.CurrentState(1).Is("Look"));
    }

    [Fact]
    public void Clips_tint_fade_and_switch_what_they_name()
    {
        var paint = head.Add<Paint>();
        paint.Color = new(1, 0.5f, 1);
        animator.Controller = new()
        {
            States =
            {
                ["Hide"] = new() { Clip = Clip("head", new() { Tint = Keys.Parse("0: #FF00FF"), Fade = Keys.Parse("0: 0.5") }) },
                ["Gone"] = new() { Clip = Clip("body/head", new() { Show = Keys.Parse("0: on, 0.5: off step") }) },
            },
        };
        Frames(1);
        Assert.Equal(new Color(1, 0, 1, 0.5f), paint.Color);
        animator.Play("Gone");
        // Gone has neither tint nor fade, so the paint gets its own colour back. The head stays on
        // until the step at 0.5 seconds: on after four frames, off after six.
        Frames(4);
        Assert.True(head.IsOn);
        Assert.Equal(new Color(1, 0.5f, 1), paint.Color);
        Frames(2);
        Assert.False(head.IsOn);
        animator.Rest();
        Assert.True(head.IsOn);
    }

    [Fact]
    public void What_a_clip_switches_on_stays_on()
    {
        var bell = new SceneObject("bell", cow.Transform) { IsOn = false };
        var counter = bell.Add<WakeCounter>();
        animator.Controller = new() { States = { ["Ring"] = new() { Clip = Clip("bell", new() { Show = Keys.Parse("0: 1") }) } } };
        Frames(10);
        Assert.True(bell.IsOn);
        Assert.Equal(1, counter.Times);
    }

    [Fact]
    public void A_window_fades_as_a_whole()
    {
        head.Add<Paint>().Color = Color.White;
        var all = head.Add<CanvasGroup>();
        all.Alpha = 0.8f;
        animator.Controller = new() { States = { ["Hide"] = new() { Clip = Clip("head", new() { Fade = Keys.Parse("0: 0.5") }) } } };
        Frames(1);
        // The fade goes to the CanvasGroup, multiplied with the alpha it had, 0.8 * 0.5 = 0.4, and
        // the paint beside it is left alone, so nothing fades twice.
        Assert.Equal((0.4f, Color.White), (all.Alpha, head.Get<Paint>()!.Color));
    }

    [Fact]
    public void What_hides_itself_stays_hidden_until_it_is_switched_on()
    {
        animator.Controller = new()
        {
            States = { ["Idle"] = new(), ["Hide"] = new() { Clip = Clip("", new() { Scale = Keys.Parse("0: 1, 0.2: 0"), Show = Keys.Parse("0: on, 0.3: off step") }) } },
        };
        animator.Play("Hide");
        Frames(8);
        Assert.False(cow.IsOn);
        // The clip has switched off the cow and, with it, the animator it carries. Switched on
        // again, the animator begins with Idle, which brings the scale back to 1; going on in Hide
        // would switch the cow off again.
        cow.IsOn = true;
        Frames(1);
        Assert.Equal((true, Vector3.One), (cow.IsOn, cow.Transform.LocalScale));
    }

    [Fact]
    public void Events_call_the_named_method_once_in_every_loop()
    {
        var clip = Looping(0.5f);
        // The texts in With become the parameters of Step, a string and a float. Events are told
        // by their time, not in the order added.
        clip.Events.Add(new() { At = 0.2f, Call = "Step", With = ["left", "0.5"] });
        clip.Events.Add(new() { At = 0, Call = "Begin" });
        var feet = cow.Add<Feet>();
        animator.Controller = new() { States = { ["Walk"] = new() { Clip = clip } } };
        // At 0.2 seconds the event at 0.2 is still to come. After 1.2 seconds Begin has been told
        // at 0, 0.5 and 1, and Step at 0.2 and 0.7.
        Frames(2);
        Assert.Equal("begin", string.Join(", ", feet.Told));
        Frames(10);
        Assert.Equal("begin, left 0.5, begin, left 0.5, begin", string.Join(", ", feet.Told));
    }

    [Fact]
    public void An_event_may_end_the_object_itself()
    {
        var clip = Looping(0.5f);
        clip.Events.Add(new() { At = 0.2f, Call = "Leave" });
        cow.Add<Feet>();
        // With a second layer the animator still has work left when the event destroys its object
        // in the middle of a frame, and must not fail over it.
        animator.Controller = new() { States = { ["Walk"] = new() { Clip = clip }, ["Look"] = new() { Layer = 1 } } };
        Frames(5);
        Assert.False(cow.IsAlive());
    }

    [Fact]
    public void The_last_moment_of_a_clip_is_told_too()
    {
        var clip = Clip("head", new());
        (clip.Length, clip.Events) = (0.25f, [new() { At = 0.25f, Call = "Begin" }]);
        var feet = cow.Add<Feet>();
        animator.Controller = new() { States = { ["Once"] = new() { Clip = clip } } };
        // The event lies on the very end of a clip that does not loop, between two frames; it must
        // be told once and not again while the clip rests at its end.
        Frames(9);
        Assert.Equal(["begin"], feet.Told);
    }

    [Fact]
    public void Switched_off_it_freezes_and_with_its_object_it_begins_anew()
    {
        animator.Controller = new() { States = { ["Idle"] = new() { Clip = Looping(1) }, ["Walk"] = new() { Clip = Looping(1) } } };
        animator.Play("Walk");
        Frames(3);
        animator.IsEnabled = false;
        Frames(3);
        animator.IsEnabled = true;
        Assert.Equal(0.3f, animator.CurrentState().NormalizedTime, 0.001f);

        // The pair of assignments below runs from left to right, off and then on. With KeepsState
        // the animator stays in Walk; without, it falls back to Idle.
        animator.KeepsState = true;
        (cow.IsOn, cow.IsOn) = (false, true);
        Assert.True(animator.CurrentState().Is("Walk"));
        animator.KeepsState = false;
        cow.IsOn = false;
        cow.IsOn = true;
        Assert.True(animator.CurrentState().Is("Idle"));
    }

    [Fact]
    public void What_it_is_told_outlives_its_controller()
    {
        var controller = new AnimatorController { Parameters = { ["speed"] = new(ParameterType.Float, 1) }, States = { ["Idle"] = new() } };
        Assert.False(animator.IsReady);
        Assert.Equal(0, animator.GetFloat("speed"));
        animator.Controller = controller;
        Assert.Equal(1, animator.GetFloat("speed"));
        // The value set is kept by the animator, so it outlasts the time without a controller and
        // wins over the default of 1.
        animator.SetFloat("speed", 3);
        animator.Controller = null;
        Assert.False(animator.HasParameter("speed"));
        animator.Controller = controller;
        Assert.Equal(3, animator.GetFloat("speed"));
        Assert.Equal((true, false), (animator.HasParameter("speed"), animator.HasParameter("speed", ParameterType.Bool)));
    }

    [Fact]
    public void Parts_that_are_exchanged_move_like_the_old_ones()
    {
        animator.Controller = new() { States = { ["Idle"] = new() { Clip = Clip("head", new() { Move = Keys.Parse("0: 0 0 0, 1: 0 1 0 linear") }) } } };
        Frames(3);
        // Destroying body takes the head with it. The new head hangs directly under the cow, yet
        // is found by its name and joins the clip at 0.5 seconds.
        cow.Find("body")!.DestroyNow();
        var other = new SceneObject("head", cow.Transform);
        Frames(2);
        Assert.Equal(0.5f, other.Transform.LocalPosition.Y, 0.001f);
        other.DestroyNow();
        Frames(2);
    }

    [Fact]
    public void One_that_walks_and_turns_round_hops_all_the_same()
    {
        animator.Controller = new()
        {
            States = { ["Walk"] = new() { Clip = Clip("", new() { Move = Keys.Parse("0: 0 0.2 0"), Turn = Keys.Parse("0: 0 0 10"), Scale = Keys.Parse("0: 1 0.5 1") }) } },
        };
        for (var step = 0; step < 10; step++)
        {
            // Each step builds on a pose that already holds the clip's hop, turn and squash, so
            // the animator has to keep its own share apart or it would pile up. After Rest only
            // the steps remain: 10 * 0.1 = 1 along X, 10 * 9 = 90 degrees, and a scale mirrored
            // ten times, which is 1 again.
            cow.Transform.LocalPosition += new Vector3(0.1f, 0, 0);
            cow.Transform.LocalRotation = Angles.ToRotation(new(0, 9, 0)) * cow.Transform.LocalRotation;
            cow.Transform.LocalScale *= new Vector3(-1, 1, 1);
            Frames(1);
        }
        animator.Rest();
        Assert.Equal((1, 0), (MathF.Round(cow.Transform.LocalPosition.X, 3), cow.Transform.LocalPosition.Y));
        Assert.Equal(90, cow.Transform.LocalAngles.Y, 0.01f);
        Assert.Equal(Vector3.One, cow.Transform.LocalScale);
    }

    [Theory]
    [InlineData("0: 1 2 3, 0: 1 2 3")]
    [InlineData("0: 1 2 3 4 5")]
    [InlineData("0: 1 2 3 wobble")]
    [InlineData("1 2 3")]
    [InlineData("0: #12")]
    [InlineData("")]
    public void Senseless_keys_are_refused(string text) => Assert.Throws<FormatException>(() => Keys.Parse(text));

    [Theory]
    [InlineData("speed >")]
    [InlineData("!")]
    [InlineData("a b")]
    [InlineData("a, ")]
    public void Senseless_conditions_are_refused(string text) => Assert.Throws<FormatException>(() => Condition.Parse(text));

    string StateAfter(int frames)
    {
        Frames(frames);
        return animator.Controller!.States.Keys.Single(name => animator.CurrentState().Is(name));
    }

    static AnimationClip Looping(float length) => new() { Length = length, Loop = true };

    static AnimationClip Clip(string part, PartMotion motion) => new() { Parts = { [part] = motion } };

    sealed class Paint : Component, ITinted
    {
        public Color Color { get; set; }
    }

    sealed class Feet : Component
    {
        public readonly List<string> Told = [];
        public void Begin() => Told.Add("begin");
        public void Leave() => SceneObject.DestroyNow();
        /// <summary>
        /// Invariant formatting keeps the point in 0.5 whatever the culture of the machine.
        /// </summary>
        public void Step(string foot, float volume) => Told.Add(FormattableString.Invariant($"{foot} {volume}"));
    }

    sealed class WakeCounter : Component
    {
        public int Times { get; private set; }

        protected override void OnEnable() => Times++;
    }
}
