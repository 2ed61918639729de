/*
 * A template that needs level 5 stays off until the player's level is set to 5, then switches on
 * at once with a particle effect that is over after 2.2 seconds.
 */
using System.Text;

namespace Tervik.Town.Tests.Scenery;

public class ConditionVisibleTests : TownRun
{
    const string Statue = """{ "id": "statue", "type": "Template", "components": [{ "type": "ConditionVisible", "conditions": { "requiredLevel": 5 }, "effectOnEnable": "Puff" }] }""";

    public ConditionVisibleTests() : base(("zz/statue.json", Encoding.UTF8.GetBytes(Statue))) => Enter();

    [Fact]
    public void What_appears_with_a_level_does_so_in_a_cloud_that_soon_is_gone()
    {
        // Keeps the level-up window from opening.
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        var statue = Assets.Get<Template>("statue").Copy();
        statue.Transform.Position = new(3.25f, 0, 7.75f);
        Assert.False(statue.IsOn);
        Player.Current.level = 5;
        Assert.True(statue.IsOn);
        Assert.NotEqual(0, Clouds());
        Play(2.2);
        Assert.Equal(0, Clouds());

        // Only active effects within 0.1 of the statue count, so particles elsewhere don't disturb
        // the result.
        int Clouds() => Scenes.FindAll<ParticleSystem>().Count(cloud => cloud.SceneObject.IsActive && Vector3.Distance(cloud.Transform.Position, statue.Transform.Position) < 0.1f);
    }
}
