/*
 * Fills a town with the icons of up to 60 items while a log server is configured, and checks that
 * the GDC object stays alive and no errors were recorded.
 */
using System.Text;

namespace Tervik.Town.Tests;

public class AtlasTests() : TownRun(("zz/log.json", Encoding.UTF8.GetBytes("""{ "addTo": "ServerConfig", "logServer": "https://logs.test" }""")))
{
    [Fact]
    public void Whoever_watches_a_town_hears_nothing_of_its_icons_on_however_many_pages()
    {
        // Set before Enter, so requests made while the town loads already get this canned answer.
        Http.Carry = (_, _) => Task.FromResult(new HttpResponseMessage { Content = new StringContent("https://logs.test/lines") });
        Enter();
        foreach (var item in ItemDatabase.Instance.Entries.Take(60))
            new SceneObject(item.Name).Add<SpriteRenderer>().Sprite = item.Icon;
        Play(12);
        Assert.True(Scenes.Find<GDC>().IsAlive());
        Assert.Empty(TakeErrors());
    }
}
