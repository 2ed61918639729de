/*
 * Counts gained items towards a goal, as a quest step for the tests. Between OnStart and OnEnd it
 * listens to PlayerItems.OnGlobalItemsUpdate; Gain adds to the goal's Gathered and completes the
 * step once Count is reached. The goal saves that number, so a loaded quest can go on from it.
 */
namespace Tervik.World.Tests.Quests;

/// <summary>Asks the player to gather some of an item.</summary>
[StageName("Tests/Gather")]
sealed class Gather : QuestLogic<Gather.Goal>
{
    public override QuestActions.Objective? GetObjectivesInfo() => Obj == null ? null : new(this, Obj.Item.Name, Obj.Gathered, Obj.Count);

    public override void Show() => Tell.Told.Add($"show {Obj!.Item.Name}");

    /// <summary>Nobody asks for what the barn is full of.</summary>
    public override bool ShouldAbandon() => Obj != null && PlayerItems.Current.ItemCount(Obj.Item.ID) >= 50;

    /// <summary>
    /// Without a goal both sides are null, and the comparison is false.
    /// </summary>
    public override bool IsMet() => Obj?.Gathered >= Obj?.Count;

    protected override void OnStart() => PlayerItems.OnGlobalItemsUpdate += Gain;

    protected override void OnEnd()
    {
        // The event is static, so a step left attached would go on counting after its end.
        PlayerItems.OnGlobalItemsUpdate -= Gain;
        base.OnEnd();
    }

    void Gain(int id, double count, SceneObject? source)
    {
        // Losses are passed over: spending items takes no progress back.
        if (id != Obj!.Item.ID || count <= 0)
            return;
        Obj.Gathered += count;
        onProgressUpdate.Execute();
        if (Obj.Gathered >= Obj.Count)
            Complete();
    }

    public class Goal : World.Quests.Objective
    {
        [Designer] public ItemData Item { get; set; } = null!;
        [Designer] public int Count { get; set; } = 3;

        public double Gathered { get; set; }

        public override JsonObject? Serialize()
        {
            var data = base.Serialize();
            data!["p"] = Gathered;
            return data;
        }

        public override void Deserialize(JsonObject? data)
        {
            base.Deserialize(data);
            // Without a saved "p" counting starts at 0.
            Gathered = data.Get("p", 0.0);
        }
    }
}
