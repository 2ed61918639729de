namespace Tervik.Town.Ruins;

// What explorers have brought.
partial class EntityLaboratory
{
    /// <summary>By the ruins' ids, until it is collected.</summary>
    readonly Dictionary<ushort, List<Item>> rewards = [];

    /// <summary>One for each kind.</summary>
    [Designer] List<ItemsPack> ruinsItemsPacks = [];

    public ItemsPack? GetPackByTag(RuinRewardPackTag _packTag) => ruinsItemsPacks.Find(pack => pack.packTag == _packTag);

    public List<ItemData> GetItemsByTags(List<RuinRewardPackTag> tags) => [.. tags.SelectMany(tag => GetPackByTag(tag)?.Items ?? [])];

    /// <summary>How many things the last research of some ruins has brought.</summary>
    public int DropLength(EntityRuins _ruins) => GetReward(_ruins).Count;

    /// <summary>Gives the player what was found in some ruins.</summary>
    public bool GiveBonus(EntityRuins _ruins)
    {
        if (GetReward(_ruins) is not { Count: > 0 } found)
            return false;
        CompleteResearh(_ruins);
        rewards.Remove(_ruins.ID);
        return PlayerItems.Current.AddItems(found, _ruins.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
    }

    /// <summary>Leaves to chance what the explorer of some ruins finds there.</summary>
    public List<Item> GenerateBonusItems(EntityRuins _ruins)
    {
        var explorer = ResearchSettings(_ruins) ?? ExplorerSettings.Nobody;
        var found = new List<Item>();
        foreach (var pack in _ruins.BonusSettings.RewardsPack)
            if (pack.Probability(explorer) is var chance && pack.GetRandomItem() is { } item && (chance >= 100 || chance >= Chance.Range(0, 100)))
                found.Add(new(item, _ruins.BonusSettings.GetRewardCount(item, _ruins.CurrentLevel, explorer.CountCoef)));
        return found;
    }

    public override IEnumerable<string> FindMistakes(EntityData definition) =>
        from ruins in EntityDatabase.Instance.GetByBehaviour<EntityRuins>()
        from tag in ((EntityRuins)ruins.SerializedBahaviour).BonusSettings.RewardsPack.SelectMany(pack => pack.PackTag)
        where GetPackByTag(tag) is not { Items.Length: > 0 }
        select $"\"ruinsItemsPacks\" need some \"{tag}\", which {ruins.Name} has";

    List<Item> GetReward(EntityRuins ruins)
    {
        if (rewards.GetValueOrDefault(ruins.ID) is not { Count: > 0 } found)
            rewards[ruins.ID] = found = GenerateBonusItems(ruins);
        return found;
    }
}
