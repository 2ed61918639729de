/*
 * Holds the state of one crate, built either from a new quest or from a saved game. EntityPort
 * marks it complete and later hands out its rewards. BaseQuest ties it to the player's quest book,
 * where EntityPort completes or cancels the order. Serialize writes the keys that the second
 * constructor reads, so the two must change together.
 */
namespace Tervik.Town.Harbour;

partial class EntityPort
{
    /// <summary>One crate to fill: what goes into it, and what comes back in it.</summary>
    public sealed class Request
    {
        const string ItemKey = "i", CompleteKey = "c", ExpKey = "e", RewardsKey = "r", OrderKey = "q";
        const string PictureTag = "tool";

        public Request(QuestInfo order)
        {
            if (order.Tasks.Count > 1)
                Log.Warning($"Train got a task with {order.Tasks.Count} requests. Only first item saved.");
            BaseQuest = order;
            // Null for an order without tasks. Such a request counts as filled from the start, so
            // nobody is asked to pay for it.
            Item = order.Tasks.FirstOrDefault()?.Clone();
            // Nothing is easily brought.
            IsComplete = Item == null;
            // Experience is kept apart, so TakeRewards needs no room for it and Give adds it
            // separately. 50 experience and one tool become ExpReward = 50 and a single entry in
            // Rewards.
            foreach (var reward in order.Rewards.OfType<QuestReward>())
                if (reward.id == Item.ExperienceID)
                    ExpReward = (int)reward.Count;
                else
                    Rewards.Add(reward.Clone());
        }

        public Request(JsonObject? data, Player player)
        {
            Item = data.Get<JsonObject>(ItemKey) is { } item ? new(item) : null;
            IsComplete = data.Get(CompleteKey, false);
            ExpReward = data.Get(ExpKey, 0);
            // Rewards without item data are dropped here, while an unknown Item is left for
            // SavedRequests.Check to judge.
            Rewards.AddRange(_ISerializeableHelpers.Deserialize<Item>(data, RewardsKey).Where(reward => reward.Data != null));
            BaseQuest = data.Get<JsonObject>(OrderKey) is { } order ? player.Tasks()!.AddQuest(order) : null;
        }

        public Item? Item { get; }
        public bool IsComplete { get; set; }
        public int ExpReward { get; }
        public List<Item> Rewards { get; } = [];

        /// <summary>The order in the player's book.</summary>
        public QuestInfo? BaseQuest { get; }

        /// <summary>What stands for all of its rewards.</summary>
        public Item? Highlight => Rewards.Find(reward => reward.Data?.GotTag(PictureTag) ?? false) ?? Rewards.FirstOrDefault();

        public JsonObject Serialize()
        {
            var data = new JsonObject { [ItemKey] = Item?.Serialize() };
            // Left out when false, since that is what reading falls back to.
            if (IsComplete)
                data[CompleteKey] = true;
            data[ExpKey] = ExpReward;
            data[RewardsKey] = _ISerializeableHelpers.Serialize(Rewards);
            data[OrderKey] = BaseQuest?.Serialize();
            return data;
        }
    }
}
