namespace Tervik.Town.Ruins;

/// <summary>What lies in ruins of a kind, and what changes there with every level.</summary>
public sealed class RuinsBonusSettings
{
    public enum LevelUpType
    {
        /// <summary>There is more of an item.</summary>
        parameter,

        /// <summary>The way to other ruins is found.</summary>
        unlock_entity,
    }

    [Designer] public List<RuinsRewardPack> RewardsPack { get; private set; } = [];
    [Designer] public List<LevelUpData> Levels { get; private set; } = [];

    /// <summary>What a level brings; null beyond the last one.</summary>
    public LevelUpData? GetUpgrade(int level) => ExList.Get(Levels, level);

    /// <summary>How many pieces of an item somebody brings, which the first pack with that item says.</summary>
    public int GetRewardCount(ItemData? _itemData, int _ruinLevel, float _mobCoef)
    {
        var bonus = Levels.Take(_ruinLevel).LastOrDefault(level => level.type == LevelUpType.parameter && level.ItemData == _itemData)?.value ?? 0;
        return RewardsPack.Find(pack => pack.Contains(_itemData))?.Count(Player.Current.level, bonus, _mobCoef) ?? 0;
    }

    public sealed class LevelUpData
    {
        /// <summary>How many researches it takes.</summary>
        [Designer(Min = 1)] public int expToGet { get; private set; } = 1;
        [Designer] public LevelUpType type { get; private set; }

        /// <summary>The ruins to which the way is found.</summary>
        [Designer] public EntityData? EntityData { get; private set; }

        /// <summary>Of what there is more.</summary>
        [Designer] public ItemData? ItemData { get; private set; }

        /// <summary>How much more, as the argument P of its count.</summary>
        [Designer(Min = 0)] public float value { get; private set; }

        /// <summary>As the player reads it.</summary>
        public int Percent => value < 1 ? (int)(value * 100) : 100;
    }

    /// <summary>One of the things that a research may bring: of which kinds, how likely, and how many.</summary>
    public sealed class RuinsRewardPack
    {
        [Designer] public List<RuinRewardPackTag> PackTag { get; private set; } = [];

        /// <summary>L is the player's level, P the bonus of the ruins' own, M that of the explorer.</summary>
        [Designer] Expression count = new("1");

        /// <summary>In percent. M is the bonus of an explorer who has an eye for it.</summary>
        [Designer] Expression probability = new("1");

        /// <summary>What belongs to collections.</summary>
        public IEnumerable<ItemData> Pieces => GetItems().Where(item => EntityLaboratory.Current!.IsCollectionsItem(item.ID));

        public bool Contains(ItemData? _itemData) => _itemData != null && GetItems().Contains(_itemData);

        public ItemData? GetRandomItem() => GetItems().GetRandom(null);

        public float Probability(float _mobCoef) => probability.EvaluateToInt(new Expression.Arg("M", _mobCoef));

        /// <summary>How likely it is that somebody finds it.</summary>
        public float Probability(ExplorerSettings explorer) => Probability(PackTag.Intersect(explorer.PackTags).Any() ? explorer.ChanceCoef : 0);

        public int Count(int _playerLevel, float _ruinLevelCoef, float _mobCoef) =>
            count.EvaluateToInt(new Expression.Arg("L", _playerLevel), new Expression.Arg("P", _ruinLevelCoef), new Expression.Arg("M", _mobCoef));

        List<ItemData> GetItems() => EntityLaboratory.Current?.GetItemsByTags(PackTag) ?? [];
    }
}
