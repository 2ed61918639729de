namespace Tervik.SDK.Quests;

partial class TaskData
{
    /// <summary>Chooses items by their tags.</summary>
    public abstract class TagChoice : IChecked
    {
        [Designer] string[] tags = [];
        [Designer] string[] withoutTags = [];
        int? tagMask, tagMaskNegate;

        /// <summary>An item needs all of these tags; without any named, all there are.</summary>
        public int TagMask
        {
            get => tagMask ??= tags.Length == 0 ? -1 : ItemDatabase.Instance.GetTagMask(tags);
            set => tagMask = value;
        }

        /// <summary>An item may have none of these tags.</summary>
        public int TagMaskNegate
        {
            get => tagMaskNegate ??= ItemDatabase.Instance.GetTagMask(withoutTags);
            set => tagMaskNegate = value;
        }

        protected bool HasTags => tags.Length > 0;

        public virtual IEnumerable<string> FindMistakes() => ItemDatabase.Instance.FindMistakes(tags.Concat(withoutTags));

        protected List<ItemData> TaggedItems => ItemDatabase.Instance.GetByTag(TagMask, TagMaskNegate);
    }

    /// <summary>A single item, or all with some tags.</summary>
    public sealed class TagItem : TagChoice
    {
        [Designer] public ItemData? Item { get; set; }

        public override IEnumerable<string> FindMistakes() =>
            Item == null && !HasTags ? ["an \"item\" or some \"tags\" are missing"] : base.FindMistakes();

        internal IEnumerable<ItemData> Items => Item != null ? [Item] : TaggedItems;
    }

    /// <summary>Something that may be drawn, the more often the greater its weight.</summary>
    public abstract class WeightedItemBase
    {
        [Designer(Min = 0)] public double Weight { get; set; } = 1;

        /// <summary>How many lines of one order may come from the group.</summary>
        [Designer] public short MaxCount { get; set; } = 1;
        [Designer] public List<Expression.Arg> Arguments { get; set; } = [];

        /// <summary>Where it begins on the line on which all weights lie end to end.</summary>
        public double WeightLeft { get; set; }

        /// <summary>Where the next one begins.</summary>
        public double WeightRight { get; set; }

        public abstract List<ItemData> GetItems();
    }

    /// <summary>A group of items that are equally likely.</summary>
    public sealed class WeightedItems : WeightedItemBase
    {
        /// <summary>The player's level from which it counts.</summary>
        [Designer] public int minLevel { get; set; } = 1;

        /// <summary>How much of an order's size a line takes.</summary>
        [Designer(Min = 0)] public float Size { get; set; } = 1;
        [Designer] public QuestRewardVisibility Visibility { get; set; } = QuestRewardVisibility.Normal;

        /// <summary>Whether the same item may come twice.</summary>
        [Designer] public bool AllowDuplicates { get; set; }
        [Designer] public List<TagItem> Items { get; set; } = [];

        public override List<ItemData> GetItems() => [.. Items.SelectMany(source => source.Items)];
    }

    /// <summary>A single item of a group, ready to be drawn.</summary>
    public sealed class WeightedItem : WeightedItemBase
    {
        public WeightedItem(WeightedItems sourceList, ItemData item, double weight, double left)
        {
            (SourceList, Item, Weight, MaxCount, Arguments) = (sourceList, item, weight, sourceList.MaxCount, sourceList.Arguments);
            (WeightLeft, WeightRight) = (left, left + weight);
        }

        public WeightedItems SourceList { get; }
        public ItemData Item { get; }

        public override List<ItemData> GetItems() => [Item];

        internal WeightedItem Copy() => (WeightedItem)MemberwiseClone();
    }
}
