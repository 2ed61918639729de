namespace Tervik.SDK.Quests;

partial class TaskData
{
    /// <summary>What an order may draw from. It is parsed for the present player: items that he can't make yet are left out.</summary>
    public sealed partial class WeightedList
    {
        int levelParsed = -1;
        ParsedList? defaultList;

        /// <summary>Whether the player has to be able to make an item.</summary>
        [Designer] public bool CheckItemLevels { get; set; } = true;
        [Designer] public List<WeightedItems> SourceList { get; set; } = [];
        [Designer] public List<Limitation> Limitations { get; set; } = [];

        public static bool CanBeProduced(ItemData item) => item.CanBeProduced(Player.Current);

        /// <summary>An entry by chance; null when nothing is left.</summary>
        public static WeightedItem? FindRandom(ParsedList parsed)
        {
            var target = parsed.MaxWeight * Chance.Value;
            var (low, high) = (0, parsed.List.Count - 1);
            while (low < high)
            {
                var middle = (low + high) / 2;
                if (target < parsed.List[middle].WeightRight)
                    high = middle;
                else
                    low = middle + 1;
            }
            return parsed.List.Get(low);
        }

        public static WeightedItem? Find(ParsedList parsed, ItemData item) => parsed.List.Find(entry => entry.Item == item);

        public ItemData? FindRandom(Expression? weightFormula) => FindRandom(ParseListCached(weightFormula, null))?.Item;

        public WeightedItem? Find(ItemData item, Expression? weightFormula) => Find(ParseListCached(weightFormula, null), item);

        /// <summary>All items of all groups, whatever the player's level.</summary>
        public List<ItemData> GetItems() => [.. SourceList.SelectMany(group => group.GetItems()).Where(IsAllowed)];

        public double GetTotalWeight(Expression? weightFormula, IList<Expression.Arg>? arguments) => ParseListCached(weightFormula, arguments).MaxWeight;

        /// <summary>A parsed list of the caller's own, from which he may draw.</summary>
        public ParsedList ParseList(Expression? weightFormula, IList<Expression.Arg>? arguments)
        {
            var parsed = ParseListCached(weightFormula, arguments);
            return parsed == defaultList ? parsed.Copy() : parsed;
        }

        /// <summary>A parsed list to look at. Without a formula for the weights, everybody gets the same until the player's level changes.</summary>
        public ParsedList ParseListCached(Expression? weightFormula, IList<Expression.Arg>? arguments)
        {
            if (levelParsed != ReferenceLevel)
                defaultList = null;
            levelParsed = ReferenceLevel;
            return weightFormula.IsDefinedExp() ? Parse((item, group) => arguments == null
                    ? CalculateWeight(weightFormula, item, group)
                    : CalculateWeightWithArguments(weightFormula, item, group, arguments))
                : defaultList ??= Parse((_, group) => group.Weight);
        }

        bool IsAllowed(ItemData item) => !CheckItemLevels || CanBeProduced(item);

        ParsedList Parse(Func<ItemData, WeightedItems, double> weigh)
        {
            var entries = new List<WeightedItem>();
            var end = 0.0;
            foreach (var group in SourceList)
            {
                if (group.minLevel > ReferenceLevel)
                    continue;
                group.WeightLeft = end;
                foreach (var item in group.GetItems())
                    if (IsAllowed(item) && weigh(item, group) is > 0 and var weight)
                    {
                        entries.Add(new(group, item, weight, end));
                        end += weight;
                    }
                group.WeightRight = end;
            }
            return new(entries, end, Limitations.ConvertAll(limitation => new LimitationParsed(limitation)));
        }
    }
}
