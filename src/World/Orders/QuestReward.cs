/*
 * Pairs an item's id and count with how much of it windows show, and saves that under "v" in the
 * same object that the base class fills.
 */
namespace Tervik.SDK.Quests;

/// <summary>One line of what an order pays.</summary>
public sealed class QuestReward : Item
{
    public QuestReward() { }

    public QuestReward(int itemID, double itemCount, QuestRewardVisibility visibility) : base(itemID, itemCount) => Visibility = visibility;

    public QuestReward(Item source, QuestRewardVisibility visibility) : base(source.id, source.Count) => Visibility = visibility;

    public QuestReward(ItemData item, double count, QuestRewardVisibility visibility) : base(item, count) => Visibility = visibility;

    /// <summary>
    /// Data without "v" gives None here and in Deserialize, not Normal, which reward groups start
    /// with.
    /// </summary>
    public QuestReward(JsonObject? data) : base(data) => Visibility = data.Get("v", QuestRewardVisibility.None);

    [Designer] public QuestRewardVisibility Visibility { get; set; }

    public int itemID { get => id; set => id = value; }
    public double itemCount { get => Count; set => Count = value; }
    /// <summary>
    /// The reward itself, not a copy, so a count set through it changes what the order pays.
    /// </summary>
    public Item Item => this;

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        // Saved by name, so a renamed enum member no longer matches what older data holds.
        data["v"] = Visibility.ToString();
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        Visibility = data.Get("v", QuestRewardVisibility.None);
    }

    public override string ToString() => $"{base.ToString()}, {Visibility}";
}
