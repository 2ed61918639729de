/*
 * Works out a money goal from the player's producers, and saves it together with the progress.
 * QuestLogicCollectMoney calls Generate once it has an item, then adds to Progress.
 */
namespace Tervik.Town.Homes;

/// <summary>As much as the player's buildings make in so many rounds.</summary>
public sealed class ObjectiveMoney : Objective
{
    /// <summary>Amounts are rounded up to it.</summary>
    const int Step = 100;

    /// <summary>How many rounds.</summary>
    [Designer] public float Koef { get; private set; } = 1;

    public double Required { get; private set; }
    public double Progress { get; set; }

    /// <summary>How often the player has to collect.</summary>
    public int ClickCount { get; private set; }

    public void Generate(ItemData? item)
    {
        var recipes = PlayerEntities.Current.GetEntities<EntityProducer>().Select(producer => producer.GetRecipe(item)).OfType<ItemCraftData>().ToList();
        Progress = 0;
        // The factor 0.01 undoes Step and must change with it. Recipes of 130 and 240 with Koef
        // 1.5 make 555, rounded up to 600.
        Required = Step * Math.Ceiling((float)recipes.Sum(recipe => recipe.Item.Count) * Koef * 0.01f);
        // Two recipes with Koef 1.5 make 3. Without recipes it is 0, and the quest is abandoned.
        ClickCount = (int)Math.Ceiling(Koef * recipes.Count);
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize()!;
        (data["p"], data["m"], data["c"]) = (Progress, Required, ClickCount);
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        (Progress, Required, ClickCount) = (Math.Round(data.Get("p", 0.0)), Math.Round(data.Get("m", 0.0)), data.Get("c", -1));
        // A missing or zero count is worked out again, here from all producers, whatever they
        // make.
        if (ClickCount < 1)
            ClickCount = (int)Math.Ceiling(Koef * PlayerEntities.Current.GetEntities<EntityProducer>().Count);
    }
}
