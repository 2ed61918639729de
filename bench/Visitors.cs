/*
 * Compares a frame of the town without citizens to one with sixty, each of whom has an order.
 * Measure clears the town, settles the given number of people, lets 2,000 frames pass and only
 * then times a step. Three rounds are taken of each kind, and the best ones are compared.
 */
namespace Tervik.Bench;

/// <summary>What it costs that sixty people walk about in the town, each of them with a wish.</summary>
static class Visitors
{
    const int Count = 60, Rounds = 3;

    static readonly string[] people = ["farmer", "grandmother", "neighbour", "postman", "gentleman", "child"];

    public static void Measure(Table table)
    {
        Table.Title("Sixty people with an order each");
        using var run = new HeadlessRun();
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        var picture = new Picture();
        Pass();
        // Tuples compare by their first item, so Min picks the round with the shortest time and
        // its garbage comes along.
        var without = Enumerable.Range(0, Rounds).Select(_ => Measure(0)).Min();
        var with = Enumerable.Range(0, Rounds).Select(_ => Measure(Count)).Min();
        table.Row("more for a frame", (with.Time - without.Time) * 1e3, 0.5, "ms");
        table.Row("garbage in most frames", with.Garbage, 0, "B");

        (double Time, double Garbage) Measure(int count)
        {
            CitizenSpawner.Instance!.CleanupMobs();
            // Goes through a copy, so that Destroy may change the collection meanwhile.
            EntityCitizen.Citizens.ToList().ForEach(citizen => citizen.Destroy(isClearing: false, removeViewObject: true));
            // Takes the six kinds in turn, so sixty people are ten of each.
            for (var i = 0; i < count; i++)
                Settle(EntityDatabase.Instance[people[i % people.Length]]!);
            Pass();
            return (Table.Seconds(Step, 50), Table.Garbage(Step, 1_000));
        }

        void Pass()
        {
            for (var i = 0; i < 2_000; i++)
                Step();
        }

        void Step()
        {
            Loop.Step(1 / 60f);
            DrawList.Refresh();
            picture.Gather(Camera.Main!);
        }
    }

    static void Settle(EntityData who)
    {
        var citizen = (EntityCitizen)EntityBase.Create(who, AreaManager.GetVisiblePoint())!;
        var order = new QuestInfo { Tasks = [new(ItemDatabase.Instance["wheat"]!, 3)] };
        Tasks.Current.AddQuest(order);
        citizen.GiveQuest(order);
    }
}
