/*
 * Checks two small scenery components, a light that changes its colours and a noise with random
 * pauses, without a town around them. The constructor supplies three templates and a clock object,
 * and writes down the time of each 3D sound in heard, from which the frog test works out the
 * pauses.
 */
using System.Text;

namespace Tervik.Town.Tests.Scenery;

public class SceneryTests : FreshRun
{
    readonly List<string> heard = [];

    public SceneryTests()
    {
        Assets.Open(new ContentFiles([
            ("light.json", Encoding.UTF8.GetBytes("""
                { "type": "Template", "rect": {}, "components": [{ "type": "Image" }, { "type": "ColorChanger", "image": ".", "timer": 2, "colors": ["#FF0000", "#00FF00", "#0000FF"] }] }
                """)),
            ("dark.json", Encoding.UTF8.GetBytes("""{ "type": "Template", "template": "light", "components": [{ "type": "ColorChanger", "colors": [] }] }""")),
            ("frog.json", Encoding.UTF8.GetBytes("""{ "type": "Template", "components": [{ "type": "RandomNoise", "minPauseSec": 10, "randomPauseSec": 5 }] }""")),
        ]));
        var clock = new SceneObject("clock");
        // Nothing else sets up a clock in this class, so the constructor does it itself.
        clock.Add<Clocks>();
        clock.Add<Delay>();
        AudioController.OnAudioRequested3D += (_, _, _) => heard.Add($"{Clocks.time}");
    }

    [Fact]
    public void A_light_changes_through_its_colours_beginning_with_the_second()
    {
        var light = Assets.Get<Template>("light").Copy(new SceneObject("canvas").Transform).Get<Image>()!;
        var seen = new List<Color>();
        for (var i = 0; i < 4; i++)
        {
            // The looks fall at 0.5, 2.6, 4.7 and 6.8 seconds. With a change every 2 seconds that
            // gives green, blue, red and green again, each well away from a change.
            Play(i == 0 ? 0.5 : 2.1);
            seen.Add(light.Color);
        }
        Assert.Equal([Color.Parse("#00FF00"), Color.Parse("#0000FF"), Color.Parse("#FF0000"), Color.Parse("#00FF00")], seen);
    }

    [Fact]
    public void A_light_without_colours_stays_as_it_is()
    {
        var light = Assets.Get<Template>("dark").Copy(new SceneObject("canvas").Transform).Get<Image>()!;
        Play(3);
        Assert.Equal(Color.White, light.Color);
    }

    [Fact]
    public void A_frog_is_heard_now_and_then_but_not_while_it_is_away()
    {
        var frog = Assets.Get<Template>("frog").Copy();
        Play(100);
        var times = heard.ConvertAll(long.Parse);
        // A pause is at least 10 seconds and gets up to 5 more at random.
        Assert.All(times.Zip(times.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 10, 15));
        Assert.InRange(heard.Count, 7, 11);
        frog.IsOn = false;
        var before = heard.Count;
        Play(60);
        Assert.Equal(before, heard.Count);
    }
}
