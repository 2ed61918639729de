namespace Tervik.SDK.Items;

/// <summary>What the game knows of an item.</summary>
public sealed class ItemData : DatabaseEntry<ItemDatabase, ItemData, ItemDatabase.CategorySettings>, ILeveled
{
    /// <summary>How much room an item takes in a storage.</summary>
    public enum WeightMode
    {
        /// <summary>Each one takes a place.</summary>
        Normal,
        /// <summary>Any number takes one place.</summary>
        SingleSlot,
        /// <summary>It takes none and is never turned away.</summary>
        Weightless,
        /// <summary>It takes none.</summary>
        Unstorable,
    }

    public delegate void CanBeProducedDelegate(ItemData item, ref bool canBeUsed);

    [Designer] Sprite? iconDrop;
    [Designer] string[] tags = [];
    Rarity? rarity;

    static ItemData() => Statics.OnReset(() => OnCanBeProduced = null);

    /// <summary>Asked whether an item that the player has reached can be made; a handler may deny it.</summary>
    public static CanBeProducedDelegate? OnCanBeProduced { get; set; }

    /// <summary>In coins.</summary>
    [Designer(Min = 0)] public double BasicPrice { get; set; }

    /// <summary>The seconds that it usually takes to make one.</summary>
    [Designer(Min = 0)] public int BasicTime { get; set; }
    [Designer(Min = 0)] public double ExpOnUse { get; set; }

    /// <summary>The player's level from which it can be made.</summary>
    [Designer(Min = 0)] public int Level { get; set; }
    [Designer] public WeightMode Weight { get; set; }

    /// <summary>By type.</summary>
    [Designer]
    public ItemDescription[] ItemDescriptions
    {
        get;
        set => field = ItemDescription.OneOfEachType(value, []);
    } = ItemDescription.OneOfEachType([], []);

    /// <summary>A bit for each tag of the database.</summary>
    public int TagMask { get; set; }

    /// <summary>The picture of one that lies on the ground.</summary>
    public Sprite? IconDrop => iconDrop ?? Icon;

    /// <summary>The price of one in gems.</summary>
    public double HardPrice => Math.Ceiling(BasicPrice / Owner.bankCurrency!.BasicPrice);

    public IEnumerable<string> TagList => Owner.Tags.Where((_, index) => (TagMask & 1 << index) != 0);

    public Rarity Rarity => rarity ??= new(Math.Max(0, Array.FindIndex(Owner.RarityTags, tag => (TagMask & 1 << tag) != 0)));

    public override void Init()
    {
        if (tags.Length > 0)
            TagMask = Owner.GetTagMask(tags.Intersect(Owner.Tags));
    }

    public override IEnumerable<string> FindMistakes()
    {
        var mistakes = base.FindMistakes();
        if (Owner == null)
            return mistakes;
        var texts = Enum.GetValues<ItemDescription.Type>().Select(type => this.GetDescriptionTag(type)).Prepend(Name);
        return mistakes
            .Concat(Owner.FindMistakes(tags))
            .Concat(LocalizationTable.FindGaps(texts));
    }

    /// <summary>Whether the player has come far enough to make it.</summary>
    public bool CanBeProduced(Player player)
    {
        if (player.level < Level)
            return false;
        var canBeUsed = true;
        OnCanBeProduced?.Invoke(this, ref canBeUsed);
        return canBeUsed;
    }

    public int BaseCurrencyId() => Owner.bankCurrencyId;

    public bool GotTag(string tag)
    {
        var index = ExList.IndexOf(Owner.Tags, tag);
        return index >= 0 && (TagMask & 1 << index) > 0;
    }

    /// <summary>The room that a number of an item takes.</summary>
    public static double WeightGet(ItemData? item, double count) => item?.Weight switch
    {
        WeightMode.Normal => count,
        WeightMode.SingleSlot when count > 0 => 1,
        _ => 0,
    };

    /// <summary>The room that more of an item takes beside those already there.</summary>
    public static double WeightAdd(ItemData? item, double current, double add) => item?.Weight switch
    {
        WeightMode.Normal => add,
        WeightMode.SingleSlot when current <= 0 && add > 0 => 1,
        _ => 0,
    };

    /// <summary>The change of room, 0 or less, when some of an item go.</summary>
    public static double WeightRemove(ItemData? item, double current, double remove) => item?.Weight switch
    {
        WeightMode.Normal => -remove,
        WeightMode.SingleSlot when current > 0 && remove > 0 && current <= remove => -1,
        _ => 0,
    };
}
