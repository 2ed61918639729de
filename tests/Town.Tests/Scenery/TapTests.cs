/*
 * A click on the ground must bring the TapEffects object to within 0.2 of that spot, with
 * particles already alive.
 */
namespace Tervik.Town.Tests.Scenery;

public class TapTests : TownRun
{
    [Fact]
    public void A_tap_on_the_land_stirs_it_up_where_it_falls()
    {
        Enter();
        var place = new Vector3(2, 0, 2);
        Click(PixelOf(place));
        var effect = Scenes.Find<TapEffects>()!;
        Assert.True(Vector3.Distance(place, effect.Transform.Position) < 0.2f);
        Assert.True(effect.Get<ParticleSystem>()!.Count > 0);
    }
}
