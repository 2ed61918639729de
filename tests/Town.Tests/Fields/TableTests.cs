/*
 * Puts a table with five places into the bakery's view and checks which product lies where, and
 * who may take it. Begin has to run first in each test: it opens the shipped assets together with
 * the table's JSON and waits until the game has loaded. The tests then set the drop of a bakery's
 * job queue and read the result from the table.
 */
using System.Text;

namespace Tervik.Town.Tests.Fields;

public class TableTests : FreshRun
{
    /// <summary>
    /// SPLIT isn't valid JSON as it stands; Begin replaces it before the text is used.
    /// </summary>
    const string Table = """
        [
          { "addTo": "bakery-view", "components": [{ "type": "ItemTableController", "splitDrop": SPLIT, "isClickable": true, "animation": "jumping" }], "children": [
            { "name": "1", "template": "place" }, { "name": "2", "template": "place" }, { "name": "3", "template": "place" }, { "name": "4", "template": "place" }, { "name": "5", "template": "place" } ] },
          { "id": "place", "type": "Template", "components": [{ "type": "SpriteRenderer" }, { "type": "TableItem" }] }
        ]
        """;

    /// <summary>
    /// When split, every piece has its own place, so 3 bread and 1 pie fill four of the five.
    /// Otherwise each product takes one place whatever its count, which makes two. Claiming the
    /// second place therefore removes a bread in one case and the pie in the other, and the cake
    /// goes into that gap both times.
    /// </summary>
    [Theory]
    [InlineData(true, "bread bread bread pie -", "bread - bread pie -", "bread cake bread pie -")]
    [InlineData(false, "bread pie - - -", "bread - - - -", "bread cake - - -")]
    public void Products_keep_their_places_and_new_ones_take_the_first_that_is_free(bool isSplit, string full, string claimed, string refilled)
    {
        Begin(isSplit);
        var bakery = EntityBase.Create(EntityDatabase.Instance["bakery"], new(9.5f, 0, 5))!;
        var jobs = bakery.GetData<ComponentJobQueueData>()!;
        Play(1);
        jobs.SetDrop([new(ItemDatabase.Instance["bread"], 3), new(ItemDatabase.Instance["pie"], 1)]);
        Assert.Equal(full, Seen());
        Assert.True(Places()[1].TryClaim());
        Assert.Equal(claimed, Seen());
        // SetDrop gets the whole list, so what is still there is passed along with the cake.
        jobs.SetDrop([.. jobs.GetDrop(), new(ItemDatabase.Instance["cake"], 1)]);
        Assert.Equal(refilled, Seen());
        Play(10);
        jobs.ClaimDropAll(true, null, DisplayType.Normal, ProcessMethod.Reject);
        Assert.Equal("- - - - -", Seen());

        List<TableItem> Places() => bakery.GetViewComponentsInChildren<TableItem>()!;

        // Reads the places in their order and writes a dash for an inactive one, so a product that
        // moved would change the text.
        string Seen() => string.Join(' ', Places().Select(place => place.IsActive ? place.Drop!.AsItem!.Name : "-"));
    }

    [Fact]
    public void Nobody_takes_what_was_made_in_the_town_of_a_friend()
    {
        Begin(isSplit: true);
        var (own, friend) = (Player.Current, Player.Create());
        friend.Load([]);
        Play(1);
        // The friend's turn comes first, while the count must still be 0; the same steps for the
        // own town then bring it to 1.
        foreach (var (player, isTaken) in new[] { (friend, false), (own, true) })
        {
            var bakery = EntityBase.Create(EntityDatabase.Instance["bakery"], new(9.5f, 0, 5), controller: player.Entities())!;
            bakery.GetData<ComponentJobQueueData>()!.SetDrop([new(ItemDatabase.Instance["bread"], 1)]);
            var table = new SceneObject("Table").Add<ItemTableAnimated>();
            table.Init(bakery, bakery.EntityData);
            Assert.Equal(isTaken, table.TryClaim());
            Assert.Equal(isTaken ? 1 : 0, PlayerItems.Current.ItemCount(ItemDatabase.Instance["bread"]!.ID));
        }
    }

    void Begin(bool isSplit)
    {
        // JSON wants its booleans in lower case, while bool.ToString would give True or False.
        var table = Encoding.UTF8.GetBytes(Table.Replace("SPLIT", isSplit ? "true" : "false"));
        Assets.Open(new([.. Scribbler.Shipped, ("zz/table.json", table)]));
        Beginning.Start();
        // Stops as soon as the preloader is gone, and after 200 steps of 0.1, thus 20 seconds of
        // play, at the latest.
        for (var i = 0; i < 200 && Scenes.Find<Preloader>() != null; i++)
            Play(0.1);
        Play(1);
    }
}
