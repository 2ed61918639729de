/*
 * Tests of the behaviours that move, scale, sort, fade or count on a scene object. They share one
 * pattern: put behaviours on an object, let game time pass with Frames(count, seconds), then read
 * the object's transform, colour, order or text. Time passes just through Frames, so whatever is
 * asserted before the first call must already have happened when the behaviour was added or
 * switched on. Several tests switch the object off and on again, because that is where a behaviour
 * has to restore what it changed.
 */
namespace Tervik.SDK.Tests.Behaviours;

public class BehaviourTests : FreshRun
{
    /// <summary>
    /// xUnit makes a new instance of the class for every test case, so no test sees the behaviours
    /// another one added.
    /// </summary>
    readonly SceneObject thing;

    public BehaviourTests() => thing = new("Thing");

    [Fact]
    public void What_pops_up_starts_small_and_ends_in_its_size()
    {
        thing.Add<PopOnEnable>();
        // No frame has run yet: the small size must be there at once, or the object would flash in
        // full size before it pops.
        Assert.Equal(new(0.2f), thing.Transform.LocalScale);
        // 20 frames of 0.02 s are 0.4 s, within which the pop must have ended in exactly the old
        // size, not merely near it.
        Frames(20, 0.02f);
        Assert.Equal(Vector3.One, thing.Transform.LocalScale);
    }

    [Fact]
    public void What_disappears_in_the_middle_of_a_pop_comes_back_in_its_size()
    {
        thing.Add<Billboard>();
        // The size is set before the pop is added, since the pop takes the scale it finds as the
        // one to return to.
        thing.Transform.LocalScale = new(2);
        thing.Add<PopOnEnable>();
        // After 0.04 s the scale is still on its way. If the next switching on took that scale for
        // the real size, the object would end smaller than 2.
        Frames(2, 0.02f);
        thing.IsOn = false;
        thing.IsOn = true;
        Frames(20, 0.02f);
        Assert.Equal(new(2), thing.Transform.LocalScale);
    }

    [Fact]
    public void Jumps_lead_back_to_the_ground()
    {
        thing.Transform.LocalPosition = new(3, 0, 3);
        thing.Add<AnimJumping>();
        var highest = 0f;
        // 600 frames cover 12 s, enough for several jumps. The height is sampled every 0.02 s and
        // can miss the very top, so the highest sample may lie a little below 0.8.
        for (var i = 0; i < 600; i++)
        {
            Frames(1, 0.02f);
            highest = MathF.Max(highest, thing.Transform.LocalPosition.Y);
            Assert.InRange(thing.Transform.LocalPosition.Y, 0, 0.8f);
        }
        Assert.InRange(highest, 0.75f, 0.8f);
    }

    [Fact]
    public void What_is_mirrored_pops_and_jumps_straight_up_and_lands_when_it_is_hidden()
    {
        // The parent is turned, tilted, mirrored and twice as large, so a jump along a local axis
        // would drift sideways, and one of 0.8 local units would rise 1.6 in the world.
        var house = new SceneObject("House") { Transform = { LocalAngles = new(0, 30, 40), LocalScale = new(2) } }.Transform;
        house.FlipXZ();
        thing.Transform.SetParent(house, keepWorldPlace: false);
        (thing.Transform.LocalPosition, thing.Transform.LocalScale) = (new(1, 0, 0), new(-1, 1, 1));
        // The ground is taken in world space after the parent and the local place are set; the
        // jumps are measured against it.
        var (ground, highest) = (thing.Transform.Position, Vector3.Zero);
        // The setting changes after the behaviour has already been switched on by Add, so the
        // object goes off and on to start again with it. The tuple assigns from left to right:
        // first false, then true.
        thing.Add<AnimJumping>().JumpInLocalSpace = false;
        (thing.IsOn, thing.IsOn) = (false, true);
        // The loop stops near the top of a jump, so that the object is still in the air when it is
        // hidden below.
        for (var i = 0; i < 600 && highest.Y < 0.79f; i++)
        {
            Frames(1, 0.02f);
            // The mirrored object has a scale of -1 in X. Whatever squeezes it during the jump
            // must keep that sign, or the picture would turn round.
            Assert.True(thing.Transform.LocalScale.X < 0);
            highest = thing.Transform.Position - ground;
            Assert.Equal(0, highest.X, 0.001f);
            Assert.Equal(0, highest.Z, 0.001f);
        }
        Assert.InRange(highest.Y, 0.79f, 0.801f);
        // Hidden at a height of about 0.79, it must be back at its local place at once, with no
        // frame in between; otherwise the next jump would start from the air.
        thing.IsOn = false;
        Assert.Equal(new(1, 0, 0), thing.Transform.LocalPosition);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, -1)]
    public void A_billboard_faces_the_camera(bool flipped, float side)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.LocalAngles = new(30, 225, 0);
        var billboard = thing.Add<Billboard>();
        (billboard.Flip, billboard.FlipWithScale) = (flipped, flipped);
        // The second round shows that flipping does not add up: were the scale multiplied by -1 at
        // each switching on, it would go from -1 back to 1.
        for (var i = 0; i < 2; i++)
        {
            (thing.IsOn, thing.IsOn) = (false, true);
            // The billboard takes the camera's own direction instead of pointing at the camera's
            // place. The vectors are compared by distance because rotations leave rounding errors.
            Assert.True(Vector3.Distance(camera.Transform.Forward, thing.Transform.Forward) < 0.001f);
            Assert.Equal(side, thing.Transform.LocalScale.X);
        }
    }

    [Fact]
    public void A_billboard_faces_also_a_camera_that_comes_after_it()
    {
        // There is no camera when the billboard is switched on, so it has to look for one again in
        // a later frame.
        thing.Add<Billboard>();
        new SceneObject("Camera") { Transform = { LocalAngles = new(30, 225, 0) } }.Add<Camera>();
        Frames(1);
        Assert.True(Vector3.Distance(Camera.Main!.Transform.Forward, thing.Transform.Forward) < 0.001f);
    }

    [Fact]
    public void Pictures_and_groups_of_them_are_ordered_by_how_near_they_are()
    {
        // Turned by 180 degrees, the camera looks towards negative Z, which makes a larger z the
        // nearer one.
        new SceneObject("Camera") { Transform = { LocalAngles = new(0, 180, 0) } }.Add<Camera>();
        // ToList creates the pictures here, once. Without it the query would run again when the
        // orders are read and would make new, unsorted pictures.
        var sprites = new[] { 0.0015f, -0.002f }.Select(z => Put(z).Add<SpriteRenderer>()).ToList();
        thing.Add<SpriteSorter>();
        Frames(1);
        // The order is a thousand times the nearness, rounded to a whole number: 0.0015 gives 1.5
        // and so 2, -0.002 gives -2.
        Assert.Equal([2, -2], sprites.Select(sprite => sprite.SortingOrder));

        var bubble = Put(0.004f).Add<SortingGroup>();
        thing.Add<SortingGroupSorter>();
        Frames(2);
        // The test puts no SortingGroup on the parent itself, so this one came along with a
        // sorter.
        Assert.Equal((4, true), (bubble.SortingOrder, thing.Get<SortingGroup>()!.IsEnabled));
        // With the bubble gone, no group is left below the parent. Its own group must go off right
        // away, without a frame.
        bubble.Transform.SetParent(null);
        Assert.False(thing.Get<SortingGroup>()!.IsEnabled);

        SceneObject Put(float z) => new("Picture", thing.Transform) { Transform = { LocalPosition = new(0, 0, z) } };
    }

    [Fact]
    public void An_animation_changes_the_order_of_a_picture_and_its_group()
    {
        TestContent.Open(("flag", """
            {"type": "Template", "components": [
                {"type": "SpriteRenderer", "sortingOrder": 1}, {"type": "SortingGroup", "sortingOrder": 5}, {"type": "AnimatableSortingOrder"},
                {"type": "Animator", "controller": {"states": {"Wave": {"clip": {"length": 1, "events": [{"at": 0.5, "call": "SetOrder", "with": ["-2.9"]}]}}}}}]}
            """));
        var picture = Assets.Get<Template>("flag").Copy<SpriteRenderer>();
        // After 0.4 s the event at 0.5 s has not come, and the picture has taken the 5 of its
        // group in place of its own 1. After 0.8 s it has: "-2.9" is cut to -2, not rounded to -3.
        foreach (var order in new[] { 5, -2 })
        {
            Frames(4, 0.1f);
            Assert.Equal((order, order), (picture.SortingOrder, picture.Get<SortingGroup>()!.SortingOrder));
        }
    }

    [Fact]
    public void A_particle_bounces_loses_speed_and_fades_away()
    {
        var picture = SceneObject.NewRect("Picture", thing.Transform).Add<Image>();
        var particle = thing.Add<ObjectParticle>();
        (particle.Life, particle.UseBounce, particle.Speed) = (2, true, new(1, -4, 0));
        // Steps of 0.125 s are exact in binary, so the sums of time below carry no rounding error.
        Frames(1, 0.125f);
        // The bounce leaves nine tenths of the sideways speed, 1 to 0.9, and turns the fall into a
        // rise of half the speed, -4 to 2.
        Assert.Equal(new(0.9f, 2, 0), particle.Speed);
        Frames(14, 0.125f);
        // 15 frames make 1.875 s of a life of 2 s. With 0.125 s left, half of the colour remains.
        Assert.Equal(0.5f, picture.Color.A, 0.001f);
        // Three more frames reach 2.25 s, past the end of the life, and the whole object is gone.
        Frames(3, 0.125f);
        Assert.True(thing.IsDestroyed);
    }

    [Fact]
    public void A_particle_without_a_life_stays_in_sight_where_it_comes_to_rest()
    {
        var picture = thing.Add<SpriteRenderer>();
        var particle = thing.Add<ObjectParticle>();
        (particle.UseBounce, particle.Gravity, particle.Speed) = (true, new(0, -9, 0), new(0.1f, 1, 0));
        Frames(200, 0.02f);
        // After 4 s of ever lower bounces the particle component has removed itself, while its
        // object stays and keeps its full colour.
        Assert.Equal((true, false, 1), (thing.IsAlive(), particle.IsAlive(), picture.Color.A));
    }

    [Fact]
    public void A_rod_reaches_from_its_place_to_its_target()
    {
        var target = new SceneObject("Target").Transform;
        target.Position = new(3, 4, -12);
        thing.Add<LookAtRealtime>().Target = target;
        Frames(1);
        // The target is 13 units away (3, 4, 12). The local point (0, 0, 1) lands on it if the rod
        // is both turned towards it and stretched to 13.
        Assert.True(Vector3.Distance(target.Position, thing.Transform.ToWorld(Vector3.UnitZ)) < 0.001f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(10)]
    public void A_count_takes_as_long_at_every_frame_rate(int rate)
    {
        var (text, counter) = AddCounter();
        var ended = false;
        counter.Set(0, 1000, _ => ended = true);
        // Either rate gives 0.6 s here, 36 frames of 1/60 s or 6 of 1/10 s. The half second that
        // follows brings both to 1.1 s, when the count must be over.
        Frames(rate * 6 / 10, 1f / rate);
        Assert.InRange(int.Parse(text.Value), 200, 700);
        Frames(rate / 2, 1f / rate);
        Assert.Equal(("1000", true), (text.Value, ended));
    }

    [Theory]
    [InlineData(10, 5)]
    [InlineData(7, 7)]
    public void A_count_that_does_not_go_up_shows_its_end_and_tells_so(int from, int to)
    {
        var (text, counter) = AddCounter();
        // Stays null if the callback is not called, so the last assertion covers both the call and
        // the text it hands over.
        Text? told = null;
        counter.Set(from, to, counted => told = counted);
        Frames(5);
        Assert.Equal(($"{to}", text), (text.Value, told));
    }

    static (Text, CounterTextAnimated) AddCounter()
    {
        var text = SceneObject.NewRect("Counter").Add<Text>();
        var counter = text.SceneObject.Add<CounterTextAnimated>();
        // With this off the text is made of bare digits, which int.Parse and the exact comparisons
        // above rely on.
        counter.round = false;
        return (text, counter);
    }
}
