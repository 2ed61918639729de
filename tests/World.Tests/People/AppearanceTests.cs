/*
 * Checks how figures show movement: animation speed, mirroring, turning, and the copies that
 * windows display. Make builds a figure with an animator for the movement tests, while Template
 * and Window supply a character and a pooled display for the rest. All of them use the one static
 * controller, so a state that an appearance plays has to be listed there.
 */
namespace Tervik.World.Tests.People;

public class AppearanceTests : FreshRun
{
    static readonly AnimatorController controller = new()
    {
        Parameters = { ["speed"] = AnimatorParameter.Parse("float"), ["random"] = AnimatorParameter.Parse("float") },
        States = { ["Idle"] = new(), ["Move"] = new(), ["edet_levo"] = new(), ["edet_pravo"] = new(), ["stoit_levo"] = new(), ["stoit_pravo"] = new() },
    };

    /// <summary>
    /// The animation speed is held between 0.1 and 2.5, so standing nearly still doesn't freeze the
    /// legs and running doesn't blur them.
    /// </summary>
    [Theory]
    [InlineData(5, 2.5f)]
    [InlineData(0, 0.1f)]
    [InlineData(1, 1)]
    public void Legs_move_as_fast_as_the_walk_within_reason(float speed, float expected)
    {
        var figure = Make<UnitAppearance2D>();
        figure.OnMove(Vector3.UnitX, speed);
        Assert.True(figure.Animator!.CurrentState().Is("Move"));
        Assert.Equal(expected, figure.Animator.GetFloat("speed"));
        figure.OnStop();
        Assert.True(figure.Animator!.CurrentState().Is("Idle"));
    }

    [Fact]
    public void A_flat_figure_turns_only_when_it_really_goes_the_other_way()
    {
        var figure = Make<UnitAppearance2D>();
        // A unit vector that points only 0.3 sideways. One such step isn't enough to flip the
        // figure, a second one the same way is.
        var aside = new Vector3(0.3f, 0, MathF.Sqrt(1 - 0.09f));
        figure.TurnToward(aside);
        Assert.False(figure.Reverted);
        figure.TurnToward(aside);
        Assert.True(figure.Reverted);
    }

    /// <summary>
    /// The picture for driving down faces left and the one for driving up faces right, so the car
    /// is mirrored when it goes down to the right or up to the left.
    /// </summary>
    [Theory]
    [InlineData(1, -1, true, true)]
    [InlineData(1, 1, false, false)]
    [InlineData(-1, 1, false, true)]
    [InlineData(-1, -1, true, false)]
    public void A_flat_car_has_a_picture_for_every_way(float right, float up, bool isDown, bool isMirrored)
    {
        var car = Make<UnitAppearance2DCar>();
        car.OnMove(new(right, up, 0), 1);
        Assert.Equal((isDown, isMirrored), (car.IsDown, car.Reverted));
        Assert.True(car.Animator!.CurrentState().Is(isDown ? "edet_levo" : "edet_pravo"));
    }

    [Fact]
    public void A_body_looks_where_it_goes()
    {
        var figure = Make<UnitAppearanceModel>();
        foreach (var way in new[] { Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitX, new(1, 0, 1) })
        {
            // OnMove takes the place to go to, not a direction, hence the position is added.
            // Twenty frames give the body time to finish its turn.
            figure.OnMove(figure.Transform.Position + way, 1);
            Frames(20);
            Assert.InRange(Vector3.Distance(Vector3.Normalize(way), figure.Transform.Forward), 0, 0.01f);
        }
    }

    [Fact]
    public void Windows_show_a_character_at_rest_and_share_their_copies()
    {
        var (farmer, cook) = (Template("farmer"), Template("cook"));
        var (first, second) = (Window(), Window());
        var shown = first.Init(farmer)!;
        Assert.Same(shown, first.Init(farmer));
        Assert.True(shown.IsActive && shown.Layer == GUIManager.UILayer);
        // The template's height is 2, so a scale of 0.5 brings the copy to a height of 1.
        Assert.Equal(0.5f, shown.Transform.LocalScale.Y);
        // The type pattern binds tighter than &&, so the three kinds of component may be present
        // as long as they are disabled.
        Assert.DoesNotContain(shown.Components, component => component is Unit or WalkAgent or UnitAppearance && component.IsEnabled);

        // Showing the cook frees the farmer's copy, and the second window receives that very
        // object.
        Assert.NotSame(shown, first.Init(cook));
        Assert.Same(shown, second.Init(farmer));
        first.SceneObject.IsOn = false;
        // A window that is switched off holds no character, but it remembers the cook and shows it
        // again when switched on.
        Assert.Null(first.CurrentPrefab);
        first.SceneObject.IsOn = true;
        Assert.Equal("cook", first.CurrentPrefab?.Name);
        Frames(30);
    }

    [Fact]
    public void Of_two_characters_with_one_name_the_later_counts()
    {
        var characters = new SceneObject("characters").Add<CharacterPrefabs>();
        Assert.Equal(["Default"], characters.GetNamesWithNull());
        var (old, young, lost) = (Template("old"), Template("young"), new EntityData());
        characters.Prefabs = [new() { Name = "Ann", Prefab = old, AltPrefab = young, Entity = lost }, new() { Name = "Ann", Prefab = young }];
        Assert.Same(young, CharacterPrefabs.Instance!.GetByName("Ann"));
        // Young is the AltPrefab of the first entry, and that entry's Entity is found although the
        // later entry has the same name. The lookup by name minds upper and lower case.
        Assert.Same(lost, characters.GetFromPrefab(young));
        Assert.Null(characters.GetByName("ann"));
    }

    static T Make<T>() where T : UnitAppearance, new()
    {
        var thing = new SceneObject("figure");
        thing.Add<Animator>().Controller = controller;
        // The body stays off until its animator and idle states are set, so it doesn't start up
        // without them.
        var figure = new SceneObject("body", thing.Transform) { IsOn = false }.Add<T>();
        figure.Animator = thing.Get<Animator>();
        figure.IdleAnimationStates.Add("Idle");
        figure.SceneObject.IsOn = true;
        return figure;
    }

    static MobPrefabPool Window() => SceneObject.NewRect("window").Add<MobPrefabPool>();

    static SceneObject Template(string name)
    {
        var template = SceneObject.NewTemplate(name, false);
        template.Add<Animator>().Controller = controller;
        template.Add<UnitAppearanceModel>().IdleAnimationStates.Add("Idle");
        template.Add<UnitAppearanceConfig>().Height = 2;
        template.Add<TownUnit>();
        return template;
    }
}
