namespace Tervik.Town.Recipes;

/// <summary>How much work of which kind of building.</summary>
public sealed class QuestLogicDoJob_Objective : CountingObjective
{
    /// <summary>The share of the player's buildings that have to work; 1 is once for each.</summary>
    [Designer] public float Koef { get; private set; }

    /// <summary>What chance puts on top.</summary>
    [Designer] public int MinAdd { get; private set; } = 1;
    [Designer] public int MaxAdd { get; private set; } = 3;

    /// <summary>Null for a whole category.</summary>
    public EntityData? EntityType { get; private set; }

    protected override string CountKey => "c";

    public void Generate(int category) => SetCount(PlayerEntities.Current.GetEntities(category).Count);

    public void Generate(EntityData? kind)
    {
        if (kind == null)
            return;
        EntityType = kind;
        SetCount(PlayerEntities.Current.GetEntities(kind).Count);
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize()!;
        if (EntityType != null)
            data["e"] = EntityType.ID;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        EntityType = EntityDatabase.Instance[data.Get("e", -1)];
    }

    void SetCount(int owned) => Count = Math.Max(1, (int)Math.Ceiling(Math.Max(0, Koef) * owned) + Chance.Range(MinAdd, MaxAdd + 1));
}
