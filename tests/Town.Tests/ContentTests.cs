/*
 * Checks that content loads without complaint and that faulty content is reported usefully. The
 * tests open a set of files with Assets.Open and read the mistakes that LoadAll returns. The
 * shipped files and a copied crop must give none, and planted errors must name their file and
 * line. The last test lets Scribbler change the content by seed, then expects either foreseen
 * mistakes or a game that starts without errors.
 */
using System.Text;

namespace Tervik.Town.Tests;

public class ContentTests : FreshRun
{
    [Fact]
    public void Nothing_in_the_content_has_to_be_mended()
    {
        Assets.Open(ContentFiles.Shipped);
        Assert.Empty(Assets.LoadAll());
    }

    [Fact]
    public void A_new_crop_is_a_copy_of_the_carrots_folder()
    {
        // The copy needs its own name and its own ID, since an ID that is used twice is reported
        // as a mistake, as the theory below shows.
        var beets = Scribbler.Shipped.Where(file => file.Path.StartsWith("crops/carrot/"))
            .Select(file => (Rename(file.Path), Encoding.UTF8.GetBytes(Rename(Encoding.UTF8.GetString(file.Json)).Replace("\"id\": 12", "\"id\": 999"))));
        Assets.Open(new([.. Scribbler.Shipped, .. beets]));
        Assert.Empty(Assets.LoadAll());
        Assert.Equal(999, Assets.Get<ItemData>("beet").ID);
        Assert.Contains(Assets.Get<EntityData>("field").GetData<ComponentJobQueueData>()!.RecipeList, recipe => recipe.Item.Name == "beet");

        static string Rename(string text) => text.Replace("carrot", "beet");
    }

    [Theory]
    [InlineData("""{ "addTo": "ItemDatabase", "entries": ["new"] }, { "type": "ItemData", "id": 12, "icon": "carrot" }""", "content/crops/carrot/carrot.json(2)")]
    [InlineData("""{ "type": "EntityData", "id": 9999, "components": [{ "type": "MapObject", "size": [2, 1, -2] }] }""", "expected 0 or more")]
    [InlineData("""{ "addTo": "town", "objects": [{ "name": "Lost", "components": [{ "type": "Wanderer" }] }] }""", "Wanderer needs a Unit beside it")]
    public void What_would_spoil_a_town_is_told_with_its_file_and_line(string json, string told)
    {
        Assets.Open(new([.. Scribbler.Shipped, ("a/new.json", Encoding.UTF8.GetBytes($"[\n{json}]"))]));
        Assert.Contains(Assets.LoadAll().Select(mistake => mistake.ToString()), mistake => mistake.Contains("content/a/new.json(2)") && mistake.Contains(told));
    }

    /// <summary>Some changes of many; "mistakes" among the benchmarks tries as many as wanted.</summary>
    [Fact]
    public void Whatever_a_designer_gets_wrong_the_game_works_or_tells_what_to_mend()
    {
        for (var seed = 0; seed < 8; seed++)
        {
            var scribbler = new Scribbler(seed);
            StartAnew();
            Assets.Open(new(scribbler.Scribble()));
            if (Assets.LoadAll() is { Count: > 0 } mistakes)
            {
                Assert.DoesNotContain(mistakes, mistake => mistake.IsUnforeseen);
                continue;
            }
            Beginning.Start();
            Play(1);
            // The change stands on both sides, so a failure names it; the two are equal only if
            // there were no errors.
            Assert.Equal($"{scribbler.Change}: ", $"{scribbler.Change}: {string.Join('\n', TakeErrors())}");
        }
    }
}
