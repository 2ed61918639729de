/*
 * Plays pooled particle effects by name and follows them until they are put away. The constructor
 * prepares the effects and two templates, one of them with its particles in an inactive child. An
 * effect is out while no Pool is among its parents.
 */
namespace Tervik.SDK.Tests.Pooling;

public class EffectTests : FreshRun
{
    public EffectTests()
    {
        EffectsImplementation.Init();
        TestContent.Open(
            ("dust", """{"type": "Template", "components": [{"type": "ParticleSystem", "duration": 1, "life": 2}]}"""),
            ("smoke", """
                {"type": "Template", "children": [
                    {"active": false, "components": [{"type": "ParticleSystem", "duration": 3, "life": "1 2.5"}]}]}
                """));
    }

    [Theory]
    [InlineData("dust", 4)]
    [InlineData("smoke", 5.5)]
    public void An_effect_plays_where_it_is_asked_for_and_is_put_away_at_its_end(string effect, double seconds)
    {
        Effects.Play(new(1, 2, 3), effect);
        var shown = Scenes.FindAll<ParticleSystem>(withInactive: true)[0];
        Assert.Equal(new(1, 2, 3), shown.Transform.Position);
        Assert.True(shown.IsPlaying);
        // Looks 0.2 seconds before and after the expected end: dust must still be out at 3.8
        // seconds and be back in the pool at 4.2.
        Play(seconds - 0.2);
        Assert.True(IsOut());
        Play(0.4);
        Assert.False(IsOut());

        bool IsOut() => shown.GetInParents<Pool>(withInactive: true) == null;
    }

    [Fact]
    public void An_effect_that_nobody_made_is_reported_and_the_game_goes_on()
    {
        Effects.Play(default, "fireworks");
        Assert.Equal(["The pool \"particles\" has no template \"fireworks\"."], TakeErrors());
    }
}
