namespace Tervik.SDK.Items;

/// <summary>Every good, currency and kind of experience, and the tags by which they are grouped.</summary>
public sealed class ItemDatabase : Database<ItemDatabase, ItemData, ItemDatabase.CategorySettings>
{
    readonly List<ItemData> nullResult = [];
    readonly Dictionary<TagPair, List<ItemData>> tag2Items = [];

    [Designer] string[] rarityTags = [];

    [Designer] public ItemData? basicCurrency { get; set; }
    [Designer] public ItemData? bankCurrency { get; set; }
    [Designer] public ItemData? exp { get; set; }
    [Designer] public ItemData? secondaryCurrency { get; set; }

    /// <summary>At most 31; a mask of tags has a bit for each.</summary>
    [Designer] public string[] Tags { get; set; } = [""];

    /// <summary>The indexes of the tags that tell how rare an item is, the commonest first.</summary>
    public int[] RarityTags { get; set; } = [];

    /// <summary>The bits that stand for a tag.</summary>
    public int eraser { get; private set; } = 1;

    public int basicCurrencyId { get => basicCurrency?.ID ?? -1; set => basicCurrency = this[value]; }
    public int bankCurrencyId { get => bankCurrency?.ID ?? -1; set => bankCurrency = this[value]; }
    public int expId { get => exp?.ID ?? -1; set => exp = this[value]; }

    /// <summary>Gems for a coin.</summary>
    public double SoftToHard => 1 / HardToSoft;

    /// <summary>Coins for a gem.</summary>
    public double HardToSoft => bankCurrency!.BasicPrice;

    public override void OnLoad()
    {
        CalculateEraser();
        if (rarityTags.Length > 0)
            RarityTags = [.. rarityTags.Select(IndexOfTag)];
        SortByLevel(folders);
        base.OnLoad();
    }

    /// <summary>Features add their items in no order of any meaning.</summary>
    static void SortByLevel(List<DesignedFolder<ItemData, CategorySettings>> folders)
    {
        foreach (var folder in folders)
        {
            folder.Entries = [.. folder.Entries.OrderBy(item => item.Level)];
            SortByLevel(folder.Folders);
        }
    }

    public void CalculateEraser() => eraser = (1 << Tags.Length) - 1;

    public int ValidateTagMask(int mask) => mask & eraser;

    /// <summary>The mask of these tags. It throws for a name that is no tag.</summary>
    public int GetTagMask(IEnumerable<string> tags) => tags.Aggregate(0, (mask, tag) => mask | 1 << IndexOfTag(tag));

    /// <summary>The items with all tags of one mask and none of the other. The list belongs to the database: don't change it.</summary>
    public List<ItemData> GetByTag(int include, int exclude)
    {
        if (include == 0)
            return nullResult;
        var tags = new TagPair(ValidateTagMask(include), ValidateTagMask(exclude));
        if (!tag2Items.TryGetValue(tags, out var items))
            tag2Items.Add(tags, items = [.. this.Where(item => tags.Fits(item.TagMask))]);
        return items;
    }

    /// <summary>The items with a tag; all items for a name that is no tag.</summary>
    public List<ItemData> GetByTag(string? tag) => tag == null ? nullResult : GetByTag(1 << ExList.IndexOf(Tags, tag), 0);

    /// <summary>What to mend in a designer's list of tags.</summary>
    public IEnumerable<string> FindMistakes(IEnumerable<string> tags) =>
        tags.Except(Tags).Select(tag => $"there is no item tag \"{tag}\", only {string.Join(", ", Tags)}");

    int IndexOfTag(string tag)
    {
        var index = ExList.IndexOf(Tags, tag);
        return index >= 0 ? index : throw new ArgumentException(FindMistakes([tag]).First());
    }

    public readonly record struct TagPair(int InclusiveTag, int ExclusiveTag = 0)
    {
        public bool Fits(int mask) => (mask & InclusiveTag) == InclusiveTag && (mask & ExclusiveTag) == 0;
    }

    /// <summary>What the items of a category have in common.</summary>
    public sealed class CategorySettings : Settings
    {
        [Designer] public bool IsSeed { get; set; }
        [Designer] public bool IsUnique { get; set; }
        [Designer] public bool IsCurrency { get; set; }

        /// <summary>How a gain is shown where it would be shown in the normal way.</summary>
        [Designer] public DisplayType DropEffect { get; set; }

        /// <summary>By type, for items that say nothing of their own.</summary>
        [Designer]
        public ItemDescription[] DefaultDescriptions
        {
            get;
            set => field = ItemDescription.OneOfEachType(value, ItemDescription.Defaults);
        } = ItemDescription.OneOfEachType([], ItemDescription.Defaults);
    }
}
