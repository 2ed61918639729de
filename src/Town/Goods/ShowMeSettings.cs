/*
 * Answers which entities yield an item, and in which way. Two static sources feed the answer: the
 * marks that each component adds from its settings when it wakes, and a lookup built from the
 * entity database at the first query. The GetMarks overloads join both, and a reset of the statics
 * empties both.
 */
namespace Tervik.Town.Goods;

/// <summary>Names what yields an item without a recipe for it: all that gives it when it is cleared away, and what designers add.</summary>
public sealed class ShowMeSettings : Component
{
    public sealed class EntityMark
    {
        [Designer] EntityData? target;

        public EntityMark() { }

        public EntityMark(EntityData target, ExItems.ProducerType mark) => (this.target, Mark) = (target, mark);

        /// <summary>How it yields the item.</summary>
        [Designer] public ExItems.ProducerType Mark { get; private set; } = ExItems.ProducerType.Entity;

        public EntityData? Target => target;
    }

    public sealed class ItemSetting
    {
        [Designer] public ItemData? Item { get; private set; }
        [Designer] public EntityMark Mark { get; private set; } = new();
    }

    static readonly Dictionary<int, List<EntityMark>> marks = [];
    static ILookup<int, EntityMark>? givers;

    [Designer] ItemSetting[] settings = [];

    static ShowMeSettings() => Statics.OnReset(() =>
    {
        marks.Clear();
        givers = null;
    });

    /// <summary>
    /// Built once and kept until the reset, so later changes to the database don't show. Entities
    /// whose behaviour is no IGiver add nothing.
    /// </summary>
    static ILookup<int, EntityMark> Givers => givers ??=
        (from data in EntityDatabase.Instance
         from item in (data.SerializedBahaviour as IGiver)?.Gives ?? []
         select (item.id, Mark: new EntityMark(data, ExItems.ProducerType.Clearable))).ToLookup(giver => giver.id, giver => giver.Mark);

    /// <summary>
    /// Designers' marks come first. An unknown id gives an empty list, as a lookup returns an empty
    /// sequence for a missing key.
    /// </summary>
    public static IReadOnlyList<EntityMark> GetMarks(int itemId) => [.. marks.GetValueOrDefault(itemId) ?? [], .. Givers[itemId]];

    public static IReadOnlyList<EntityMark> GetMarks(ItemData? item) => GetMarks(item?.ID ?? -1);

    /// <summary>
    /// One shared flag is enough to match. Marks without a target drop out, and an entity marked
    /// twice is listed twice.
    /// </summary>
    public static List<EntityData> GetMarks(int itemId, ExItems.ProducerType type) =>
        [.. GetMarks(itemId).Where(mark => (mark.Mark & type) != 0).Select(mark => mark.Target).OfType<EntityData>()];

    public static List<EntityData> GetMarks(ItemData? item, ExItems.ProducerType type) => GetMarks(item?.ID ?? -1, type);

    protected override void OnWake()
    {
        // Settings for the same item add up, also across components.
        foreach (var setting in settings)
            if (setting.Item != null)
                marks.GetOrNew(setting.Item.ID).Add(setting.Mark);
    }
}
