/*
 * Checks plugins and sharing inside a running Hamlet. The first test hands its plugin template to
 * Open as the prepare callback, so the services wake before the player is copied; the second calls
 * ShareManager directly and records its events in two lists.
 */
namespace Tervik.World.Tests.Plugins;

public class ServiceTests : Hamlet
{
    [Fact]
    public void Services_wait_for_the_first_game_and_only_those_of_this_platform_start()
    {
        Open("", () => Assets.Get<Template>("plugins").Copy(), ("plugins", """
            {
              "type": "Template", "components": [{ "type": "PluginManager" }],
              "children": [
                { "name": "Here", "components": [{ "type": "Plugin", "platforms": ["FAKE", "WIN", "MAC"] }, { "type": "AnalyticsInit" }] },
                { "name": "Elsewhere", "components": [{ "type": "Plugin" }] }
              ]
            }
            """));
        Frames(2);
        Assert.NotNull(Scenes.Find<AnalyticsInit>());
        // "Elsewhere" names no platforms and is gone altogether, since inactive objects are
        // searched too.
        Assert.Single(Scenes.FindAll<Plugin>(withInactive: true));
        Assert.Contains(Logged, entry => entry.Text == "Analytics: started");
    }

    [Fact]
    public void A_shared_picture_lies_in_its_folder_which_opens()
    {
        var (opened, shared) = (new List<string>(), new List<string>());
        App.LinkRequested += opened.Add;
        ShareManager.OnShare += shared.Add;
        var path = ShareManager.SaveTexture("farm", new Texture(2, 2))!;
        ShareManager.InstaBack(path, "link");
        ShareManager.SocialStory(path + "x", "link", "id");
        // The missing file is reported and goes no further: neither list gains a second entry.
        Assert.Equal([path + "x does not exists"], TakeErrors());
        Assert.Equal([Path.GetDirectoryName(path)!], opened);
        Assert.Equal(["InstaBack"], shared);
        Assert.NotNull(PictureFile.Read(File.ReadAllBytes(path)));
    }
}
