/*
 * Exercises the bubbles that float over things in the world. A thing has one node, the node holds
 * groups by key and priority, and a group holds the bubbles; the group that counts most is the one
 * seen. The constructor sets up the manager, a tilted camera and a house with its node, and Fill
 * adds groups to that node. Positions, flights and hide animations advance with frames, so the
 * tests run some before they measure.
 */
namespace Tervik.SDK.Tests.WorldBubbles;

public class BubbleTests : FreshRun
{
    readonly Bubbles bubbles;
    readonly Transform house;
    readonly BubbleNode node;

    public BubbleTests()
    {
        // The manager and the camera stand before the first node is asked for, since the nodes
        // come from the one and face the other.
        bubbles = new SceneObject("bubbles").Add<Bubbles>();
        new SceneObject("camera") { Transform = { LocalAngles = new(30, 225, 0) } }.Add<Camera>();
        house = new SceneObject("house") { Transform = { Position = new(3, 0, 5) } }.Transform;
        node = Bubbles.GetBubbleNode(house)!;
    }

    /// <summary>
    /// Key of the group that is seen now, or an empty text when the node shows none.
    /// </summary>
    string Seen => node.groupActive?.Key.ToString() ?? "";

    [Fact]
    public void Bubbles_float_over_a_thing_and_face_the_player()
    {
        // A node rests 2.65 above its thing, a height that the tests below use as the undisturbed
        // place.
        Assert.Equal(new(3, 2.65f, 5), node.Transform.Position);
        Assert.True(Vector3.Distance(Camera.Main!.Transform.Forward, Fill("a", 0).Transform.Forward) < 1e-4f);
        Assert.Same(node, Bubbles.GetBubbleNode(house));
        // Asking with the node's own transform returns that node and does not put a second one on
        // top of it.
        Assert.Same(node, Bubbles.GetBubbleNode(node.Transform));
    }

    [Fact]
    public void Of_all_groups_over_a_thing_only_the_most_important_can_be_seen()
    {
        Fill("a", 0);
        Fill("b", 5);
        Assert.Equal("b", Seen);
        // "b" and "c" have the same priority, and then the later one wins.
        Fill("c", 5);
        Assert.Equal("c", Seen);
        Bubbles.Hide(house, "c", 0);
        Fill("d", 1);
        // With "c" gone, "b" (5) stands above "d" (1) and "a" (0), so the newcomer stays unseen.
        Assert.Equal("b", Seen);
        // Without a key it is the group now seen, "b", that goes; "d" follows because 1 is above
        // 0.
        Bubbles.Hide(house);
        Assert.Equal("d", Seen);
        Bubbles.HideAll(house);
        Assert.Equal((0, ""), (node.Count, Seen));
    }

    [Fact]
    public void A_bubble_slides_down_its_house_at_the_upper_edge_and_leaves_the_picture_with_it()
    {
        var camera = Camera.Main!;
        Fill("a", 0);
        // Near the upper edge the bubble sits lower over its house than in the middle, but still
        // above it. At 1.1 the house is out of the picture and the distance is gone, so the bubble
        // leaves with it.
        Assert.InRange(HeightOver(0.9f), 0.001f, HeightOver(0.3f) - 0.001f);
        Assert.Equal(0, HeightOver(1.1f), 0.001f);

        // Both as parts of the screen.
        float HeightOver(float ground)
        {
            // Places the house at a given part of the screen height: 2 × ground - 1 turns 0..1
            // into -1..1 of the camera's half height, so 0.5 is the centre.
            house.Position = camera.Transform.Position + camera.Transform.Forward * 20 + camera.Transform.Up * camera.HalfHeight * (2 * ground - 1);
            Frames(2);
            return camera.WorldToScreen(node.Transform.Position).Y / Screen.Size.Y - ground;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Bubbles_of_people_who_meet_step_aside_and_come_back(bool isFirst)
    {
        BubbleNode[] nodes = [FillOver(new(0, 0, 0)), FillOver(new(0.2f, 0, 0))];
        Frames(2);
        Assert.True(Vector3.Distance(nodes[0].Transform.Position, nodes[1].Transform.Position) > 0.9f);
        // Either of the two may have been the one pushed aside, so both cases are played.
        var (leaving, staying) = isFirst ? (0, 1) : (1, 0);
        // The node's parent is the person, so moving it takes the bubble along.
        nodes[leaving].Transform.Parent!.Position = new(9, 0, 0);
        Frames(2);
        // The one that stays must return to its exact resting place, not keep the offset it got at
        // the meeting.
        Assert.Equal(nodes[staying].Transform.Parent!.Position + new Vector3(0, 2.65f, 0), nodes[staying].Transform.Position);
    }

    [Fact]
    public void Of_the_bubbles_of_people_behind_each_other_none_comes_down_over_its_owner()
    {
        var up = Camera.Main!.Transform.Up;
        // An equal shift in x and z runs along the camera's heading of 225 degrees, so the two
        // stand behind each other on the screen.
        BubbleNode[] nodes = [FillOver(new(0, 0, 0)), FillOver(new(0.5f, 0, 0.5f))];
        Frames(2);
        Assert.True(Vector3.Distance(nodes[0].Transform.Position, nodes[1].Transform.Position) > 0.9f);
        // Measures the shift from the resting place along the camera's up direction; below zero, a
        // bubble would slide down over its owner.
        Assert.All(nodes, over => Assert.True(Vector3.Dot(over.Transform.Position - over.Transform.Parent!.Position - new Vector3(0, 2.65f, 0), up) > -0.001f));
    }

    [Fact]
    public void Bubbles_of_people_step_aside_for_those_of_houses_which_stay()
    {
        // The second thing has no WalkAgent and counts as a house. Its bubble keeps its exact
        // place, so the walker's has to make the whole way.
        BubbleNode[] nodes = [FillOver(new(0, 0, 0)), FillOver(new(0.2f, 0, 0), isWalking: false)];
        Frames(2);
        Assert.True(Vector3.Distance(nodes[0].Transform.Position, nodes[1].Transform.Position) > 0.9f);
        Assert.Equal(new(0.2f, 2.65f, 0), nodes[1].Transform.Position);
    }

    [Fact]
    public void A_group_that_was_never_seen_can_go_too()
    {
        Fill("b", 1);
        var group = Fill("a", 0);
        // "b" is more important, so "a" was never shown. Losing its last bubble must still remove
        // it from the node.
        group.GetBubbles()[0].Remove(0, true);
        Assert.Equal((1, false), (node.Count, group.IsAlive()));
    }

    [Fact]
    public void Bubbles_stand_on_an_arc_and_fly_to_new_places()
    {
        var group = Fill("a", 0, 3);
        Frames(5);
        // After five frames the third bubble is still in flight, between its start and its place
        // at 0.6840.
        Assert.InRange(group.GetBubbles()[2].Transform.LocalPosition.X, 0.1f, 0.6f);
        Frames(7);
        // The places lie on a circle of radius 2, 20 degrees apart: x = 2 × sin 20° = 0.6840, y =
        // 2 × (cos 20° - 1) = -0.1206.
        AssertAt(-0.6840f, -0.1206f, group.GetBubbles()[0]);
        AssertAt(0, 0, group.GetBubbles()[1]);
        var last = group.GetBubbles()[2];
        AssertAt(0.6840f, -0.1206f, last);

        last.Remove(0, true);
        Assert.False(last.IsAlive());
        Frames(12);
        // Two bubbles stand at 10 degrees to either side: 2 × sin 10° = 0.3473 and 2 × (cos 10° -
        // 1) = -0.0304.
        AssertAt(-0.3473f, -0.0304f, group.GetBubbles()[0]);
    }

    [Fact]
    public void A_bubble_asked_to_fly_elsewhere_on_its_way_ends_where_it_was_sent_last()
    {
        var group = Fill("a", 0, 2);
        Frames(5);
        // The third bubble changes the first one's goal from -0.3473 to -0.6840 in the middle of
        // its flight.
        group.AddExisting(NewBubble());
        for (var i = 0; i < 12; i++)
        {
            Frames(1);
            // If the old flight were allowed to finish, the bubble would be set down at -0.3473 in
            // one of these frames.
            Assert.NotEqual(-0.3473f, group.GetBubbles()[0].Transform.LocalPosition.X, 0.0001f);
        }
        AssertAt(-0.6840f, -0.1206f, group.GetBubbles()[0]);
    }

    [Fact]
    public void Animated_bubbles_leave_one_after_the_other()
    {
        var group = Fill("a", 0, 3, isAnimated: true);
        Frames(1);
        Bubbles.HideAll(house);
        var counts = new List<int>();
        for (var i = 0; i < 60; i++)
        {
            Frames(1, 0.01f);
            counts.Add(group.Count);
        }
        // The distinct counts in order prove that no two bubbles left in the same frame.
        Assert.Equal([3, 2, 1, 0], counts.Distinct());
        // Between two departures lie about ten frames of 0.01, so 0.1 seconds.
        Assert.InRange(counts.IndexOf(1) - counts.IndexOf(2), 9, 11);
        Assert.False(group.IsAlive());
    }

    [Fact]
    public void A_bubble_that_comes_while_its_group_is_leaving_keeps_the_group()
    {
        var group = Fill("a", 0, 1, isAnimated: true);
        Frames(1);
        Bubbles.Hide(group, 0);
        // The first bubble is still playing its hide animation here, so the group is leaving but
        // not yet gone.
        var latecomer = group.AddExisting(NewBubble());
        Frames(10);
        Assert.Equal([latecomer!], group.GetBubbles());
        // The group must look again at what it holds when the old bubble has left, and not remove
        // itself on the earlier order.
        Assert.False(group.IsRemoved);
    }

    [Fact]
    public void A_group_asked_for_anew_replaces_the_old_one_at_once()
    {
        var group = Fill("a", 0, 1, isAnimated: true);
        // GroupAdd hands back the living group of that key, whereas ShowCustom below starts a new
        // one.
        Assert.Same(group, node.GroupAdd("a", 0, false));
        var next = Bubbles.ShowCustom(house, "a", NewBubble());
        // No frame has passed: the old group goes without playing its hide animation.
        Assert.False(group.IsAlive());
        Assert.Equal([next!], node);
    }

    [Fact]
    public void Bubbles_go_with_their_part_of_the_interface()
    {
        var heard = 0;
        node.OnHidden += () => heard++;
        BubbleNode.SetGlobalHidden(true);
        // The repeated call changes nothing, which is why OnHidden is counted once below.
        BubbleNode.SetGlobalHidden(true);
        Assert.False(node.IsActive);
        // A node made while the interface is hidden has to start hidden too.
        Assert.False(Bubbles.GetBubbleNode(new SceneObject("barn").Transform)!.IsActive);
        BubbleNode.SetGlobalHidden(false);
        // Both nodes, that of the house and that of the barn, are found again once the hiding
        // ends.
        Assert.Equal((1, 2), (heard, Scenes.FindAll<BubbleNode>().Count));
    }

    [Fact]
    public void Bubbles_over_a_mirrored_thing_are_not_mirrored()
    {
        var camera = new SceneObject("Camera") { Transform = { LocalAngles = new(30, 225, 0) } }.Add<Camera>();
        var bubble = Fill("a", 0).Transform;
        house.FlipXZ();
        Frames(1);
        // 0.8 is the bubble's size along the camera's right. A mirrored bubble would give a
        // negative number here.
        Assert.Equal(0.8f, Vector3.Dot(bubble.ToWorld(Vector3.UnitX) - bubble.Position, camera.Transform.Right), 0.001f);
        Assert.Equal(0.8f, Vector3.Dot(bubble.ToWorld(Vector3.UnitY) - bubble.Position, camera.Transform.Up), 0.001f);
    }

    [Fact]
    public void What_pops_is_the_thing_and_not_its_bubbles()
    {
        Fill("a", 0);
        PopOnEnable.DoScaling(house);
        // Read before a frame has passed: the house starts its pop at 0.2, while the node's own
        // scale is left at 1.
        Assert.Equal((new(0.2f), Vector3.One), (house.LocalScale, node.Transform.LocalScale));
    }

    [Fact]
    public void Bubbles_are_made_from_templates_by_kind_or_class()
    {
        // "fill" and "more" carry the same class, which makes a choice by class ambiguous and
        // causes the error expected at the end.
        TestContent.Open(
            ("icon", """{"type": "Template", "rect": {}, "components": [{"type": "BubbleIcon", "iconGui": "."}, {"type": "Image"}]}"""),
            ("fill", """{"type": "Template", "components": [{"type": "BubbleFill"}]}"""),
            ("more", """{"type": "Template", "components": [{"type": "BubbleFill"}]}"""),
            ("bubbles", """
                {"type": "Template", "components": [
                    {"type": "Bubbles", "bubblesByEnum": {"Icon": "@icon", "Zzz": "@fill"}, "prefabs": ["@fill", "@more", "@icon"]}]}
                """));
        // The manager from the constructor has to go first, so that the one with templates takes
        // its place; the node lives on and uses it.
        bubbles.SceneObject.DestroyNow();
        Assets.Get<Template>("bubbles").Copy();
        var group = node.GroupAdd("a", 0, true);

        var picture = Sprite.Whole(new(4, 4));
        var first = group.Icon(picture)!;
        var fill = group.AddPrefab<BubbleFill>()!;
        var last = group.AddPrefab<BubbleIcon>(BubbleType.Icon);
        // The kind Zzz leads to a template without a BubbleText, and the next line asks for a
        // class that no prefab has. Both give null.
        Assert.Null(group.AddPrefab<BubbleText>(BubbleType.Zzz));
        Assert.Null(group.AddPrefab<BubbleText>());
        Assert.Same(picture, first.GetSprite());
        // The newest comes first. The fill is in the list because BubbleFill is also a BubbleIcon.
        Assert.Equal([last!, fill, first], Bubbles.GetBubbles<BubbleIcon>(house, true));
        Assert.Same(fill, group.GetBubble<BubbleFill>());
        Assert.Equal(["There is a duplicate prefab of type BubbleFill. All cached prefabs must have unique types."], TakeErrors());
    }

    [Fact]
    public void A_sleeper_stirs_as_often_as_he_is_told_and_a_fill_follows_its_action()
    {
        TestContent.Open(
            ("zzz", """{"type": "Template", "components": [{"type": "Bubble"}], "children": [{"components": [{"type": "Animator"}, {"type": "RandomAnimator"}]}]}"""),
            ("fill", """{"type": "Template", "rect": {}, "components": [{"type": "BubbleFill", "iconGui": "."}, {"type": "Image"}]}"""),
            ("bubbles", """{"type": "Template", "components": [{"type": "Bubbles", "bubblesByEnum": {"Zzz": "@zzz"}, "prefabs": ["@fill"]}]}"""));
        bubbles.SceneObject.DestroyNow();
        Assets.Get<Template>("bubbles").Copy();
        // The two numbers reach the animator inside the bubble: 7 as its interval and 0.5 as its
        // scale.
        var sleeper = BubblesObsolete.BZzz(7, 0.5f)!.GetInChildren<RandomAnimator>()!;
        Assert.Equal((7, new(0.5f)), (sleeper.TriggerInterval, sleeper.Transform.LocalScale));

        var heard = 0f;
        Action<float>? onProgress = progress => heard = progress;
        // The action is passed by ref, so that the call can put its own in place. That one must
        // both move the fill and still call the handler given here.
        var picture = BubblesObsolete.BProgress(null, ref onProgress)!.Get<Image>()!;
        Assert.Equal(0, picture.Fill);
        onProgress!(0.4f);
        Assert.Equal((0.4f, 0.4f), (heard, picture.Fill));
    }

    [Fact]
    public void When_the_routines_of_a_node_are_stopped_its_bubbles_still_leave()
    {
        var isLate = false;
        node.CallTimeout(() => isLate = true, 0.5f);
        // This hide is delayed by 0.5, and so is the timeout before it. Stopping the routines may
        // cancel only the timeout.
        Bubbles.Hide(Fill("a", 0), 0.5f);
        Bubbles.StopNodeRoutines(house);
        // Ten frames of 0.1 make a full second, well past both delays.
        Frames(10, 0.1f);
        Assert.Equal((false, 0), (isLate, node.Count));
    }

    /// <summary>
    /// Parts of a percent are not shown: 0.125 is 12.5 percent and reads "+12%".
    /// </summary>
    [Theory]
    [InlineData(0.25f, "+25%")]
    [InlineData(0.125f, "+12%")]
    [InlineData(1.5f, "+150%")]
    public void A_bonus_is_shown_in_percent(float bonus, string expected)
    {
        TestContent.Open(("text", """{"type": "Template", "rect": {}, "components": [{"type": "BubbleText", "textMesh": "."}, {"type": "Text"}]}"""));
        var bubble = Assets.Get<Template>("text").Copy<BubbleText>();
        bubble.Set(bonus);
        Assert.Equal(expected, bubble.Get<Text>()!.Value);
    }

    /// <summary>
    /// Adds bubbles to the group of that key over the house, without running a frame, so callers
    /// see the state before flights and animations begin.
    /// </summary>
    BubbleGroup Fill(string key, int priority, int count = 1, bool isAnimated = false)
    {
        var group = node.GroupAdd(key, priority, false);
        for (var i = 0; i < count; i++)
            group.AddExisting(NewBubble(isAnimated));
        return group;
    }

    static BubbleNode FillOver(Vector3 place, bool isWalking = true)
    {
        var thing = new SceneObject("thing") { Transform = { Position = place } };
        // WalkAgent is what tells people from houses, and it is there before the node is made.
        if (isWalking)
            thing.Add<WalkAgent>();
        var over = Bubbles.GetBubbleNode(thing.Transform)!;
        over.GroupAdd("a", 0, false).AddExisting(NewBubble());
        return over;
    }

    static Bubble NewBubble(bool isAnimated = false)
    {
        // A plain bubble has no animation to wait for; the animated one plays a Hide clip of 0.1
        // before it goes.
        if (!isAnimated)
            return new SceneObject("bubble").Add<Bubble>();
        TestContent.Open(("animated", """
            {"type": "Template", "components": [{"type": "Bubble", "animations": "."}, {"type": "Animator", "controller":
                {"type": "AnimatorController", "states": {"Idle": {}, "Hide": {"clip": {"type": "AnimationClip", "length": 0.1}}}}}]}
            """));
        return Assets.Get<Template>("animated").Copy<Bubble>();
    }

    /// <summary>
    /// Compares places within the group, allowing 0.001 because the expected numbers are rounded to
    /// four digits.
    /// </summary>
    static void AssertAt(float x, float y, Bubble bubble) =>
        Assert.True(Vector3.Distance(new(x, y, 0), bubble.Transform.LocalPosition) < 0.001f, $"{bubble.Transform.LocalPosition}");
}
