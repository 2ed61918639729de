/*
 * Follows orders through the book of active quests: added from a generator or from saved JSON,
 * then completed, rejected, cancelled or handed in. The board has three premade quests and a
 * request list for generated orders. The book saves only which premade quests are done, while
 * active orders are serialized by whoever holds them and given back through AddQuest.
 */
namespace Tervik.World.Tests.Orders;

public class OrderBookTests : Hamlet
{
    /// <summary>
    /// Quest 1 waits for quest 0 and can't be skipped, and quest 2 waits for level 5. At the start
    /// only quest 0 is open, and further orders are generated with ID -1.
    /// </summary>
    static readonly (string, string)[] board =
    [
        ("TaskDatabase", """{ "type": "TaskDatabase", "entries": ["board"] }"""),
        ("board", """
            {
              "type": "TaskData", "id": 3,
              "requestList": { "sourceList": [{ "items": [{ "item": "carrot" }] }, { "items": [{ "item": "wheat" }] }] },
              "premadeQuests": [
                { "id": 0, "tasks": [{ "item": "carrot", "count": 2 }], "rewards": [{ "item": "coin", "count": 7 }] },
                { "id": 1, "previousQuests": [0], "tasks": [{ "item": "wheat", "count": 1 }], "isSkipable": false },
                { "id": 2, "level": 5, "tasks": [{ "item": "wheat", "count": 1 }] }
              ]
            }
            """),
    ];

    static Tasks Book => Tasks.Current;

    static TaskData Board => TaskDatabase.Instance["board"]!;

    [Fact]
    public void Orders_that_a_designer_wrote_come_first_and_once()
    {
        Open("", board);
        var first = Book.AddQuest(Board)!;
        // The upper bits hold 4, one more than the board's id 3, and the lower bits the quest's ID
        // 0. The same 262144 turns up in the saved "cmp" list below.
        Assert.Equal((0, 4 << 16), (first.ID, first.ComplexID));
        Assert.Equal(-1, Book.AddQuest(Board)!.ID);
        Book.QuestComplete(first, silent: false);
        Assert.Equal(1, Book.AddQuest(Board)!.ID);
        Reopen("", board);
        // Quest 1 was active but not done when the town was reopened, so the book offers it again.
        Assert.Equal(1, Book.AddQuest(Board)!.ID);
        Assert.Equal("""{"cmp":[262144]}""", Book.Serialize().ToJsonString());
    }

    [Fact]
    public void The_holder_of_an_order_gets_it_back_as_it_was()
    {
        Open("", board);
        var (premade, generated) = (Book.AddQuest(Board)!, Book.AddQuest(Board)!);
        premade.questGiver = 2;
        generated.time = Clocks.time + 100;
        var (first, second) = (premade.Serialize(), generated.Serialize());
        // A premade order is saved without its tasks. They come back from the board's record,
        // which is why "carrot x2" is found after reopening.
        Assert.Equal("""{"id":0,"ow":3,"g":2,"st":"Active"}""", first.ToJsonString());
        Reopen("", board);
        Assert.Equal(("carrot x2", 2), ($"{Book.AddQuest(first)!.Tasks[0]}", (int)Book.ActiveQuests[0].questGiver));
        Assert.Equal(second.ToJsonString(), Book.AddQuest(second)!.Serialize().ToJsonString());
        Play(200);
        // The time was set 100 ahead, so after 200 it has passed and is no longer written.
        Assert.False(Book.ActiveQuests[1].Serialize().ContainsKey("tm"));
    }

    [Fact]
    public void A_restored_order_leaves_the_designers_record_alone()
    {
        Open("", board);
        // The saved state says complete, so nothing becomes active, and the state must not spill
        // over into the shared premade record.
        Book.AddQuest(JSONHelper.Parse("""{"id":0,"ow":3,"st":"Complete"}""")!.AsObject());
        Assert.Equal((QuestState.None, 0), (Board.PremadeQuests[0].State, Book.ActiveQuests.Count));
        Assert.Null(Book.AddQuest(JSONHelper.Parse("""{"id":9,"ow":3}""")!.AsObject()));
        Assert.Equal(["Premade quest not found"], TakeErrors());
    }

    [Fact]
    public void The_player_knows_how_much_everybody_asks_for_together()
    {
        Open("", board);
        Frames(2);
        Book.AddQuest(new QuestInfo { Tasks = [new(Carrot, 2), new(Wheat, 1)] });
        Book.AddQuest(new QuestInfo { Tasks = [new(Carrot, 3)] });
        Assert.Equal((5, 1), (Inventory.GetItemRequested(Carrot), Inventory.GetItemRequested(Wheat)));
        // Rejecting the first order takes its 2 carrots and 1 wheat out of the sums of 5 and 1.
        Book.QuestReject(Book.ActiveQuests[0]);
        Assert.Equal((3, 0), (Inventory.GetItemRequested(Carrot), Inventory.GetItemRequested(Wheat)));
    }

    [Fact]
    public void A_rejected_order_is_done_and_one_taken_back_may_come_again()
    {
        Open("", board);
        var order = Book.AddQuest(Board)!;
        // Cancelling leaves quest 0 open, so it returns. Rejecting counts as done, which opens
        // quest 1, and that one refuses rejection and stays in the book.
        Assert.True(Book.QuestCancel(order));
        order = Book.AddQuest(Board)!;
        Assert.Equal(0, order.ID);
        Assert.True(Book.QuestReject(order));
        order = Book.AddQuest(Board)!;
        Assert.Equal((1, false), (order.ID, Book.QuestReject(order)));
        Assert.Contains(order, Book.ActiveQuests);
    }

    [Fact]
    public void An_order_is_handed_in_for_its_reward()
    {
        Open("", board);
        var (order, done) = (Book.AddQuest(Board)!, 0);
        Assert.False(order.Ready);
        Give(Carrot, 3);
        Assert.True(order.Ready);
        order.TryExchangeItems(() => done++, null, null, ProcessMethod.Reject);
        // Of 3 carrots the order takes 2, pays its 7 coins and calls back once.
        Assert.Equal((1, 1, 7), (done, Count(Carrot), Count(Coin)));
    }

    [Fact]
    public void Several_orders_come_together_and_a_generator_without_any_gives_what_it_has()
    {
        Open("", board);
        Assert.Equal([0, -1, -1, -1], Book.AddQuests(Board, 4)!.Select(order => (int)order.ID));
        Assert.All(Book.ActiveQuests, order => Assert.Single(order.Tasks));
        // Without request groups nothing can be generated, quest 0 is already active, and the
        // others are still locked, so the result is empty rather than null.
        Board.RequestList.SourceList.Clear();
        Player.Current.level = 2;
        Assert.Empty(Book.AddQuests(Board, 4)!);
    }
}
