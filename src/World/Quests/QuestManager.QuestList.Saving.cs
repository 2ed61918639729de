/*
 * Turns a line's state into JSON and back. Serialize writes the ids of the finished quests, the
 * custom order if there is one, and records of the running and queued quests. Deserialize starts
 * none of them: it fills queued and keeps their records in __savegames. Begin later takes the
 * quests from there one by one, and BeginQuest hands each record to the new QuestActionsOrder.
 */
namespace Tervik.World.Quests;

partial class QuestManager
{
    partial class QuestList
    {
        const string IdKey = "_i";

        /// <summary>What was saved of quests that haven't begun again yet, by their ids.</summary>
        readonly Dictionary<int, JsonObject> __savegames = new(3);

        /// <summary>
        /// Begin takes this as leave to start the quest without the player's consent; a record that
        /// holds nothing but the id is enough.
        /// </summary>
        public bool GotSavegame(QuestData? quest) => quest != null && __savegames.ContainsKey(quest.ID);

        /// <summary>
        /// Gives out the stored record itself, not a copy. BeginQuest removes it when it starts the
        /// quest, so that a later start counts as new; whoever only looks must pass false.
        /// </summary>
        public JsonObject? GetSavegame(QuestData quest, bool removeData)
        {
            __savegames.TryGetValue(quest.ID, out var data);
            if (removeData)
                __savegames.Remove(quest.ID);
            return data;
        }

        public JsonObject Serialize()
        {
            var section = new JsonObject { ["c"] = ToIds(complete) };
            if (customOrder != null)
                section["o"] = ToIds(customOrder.Where(quest =>
                {
                    if (quest == null)
                        Log.Error("Null quests in custom quest order!");
                    return quest != null;
                }));
            // Running quests come before queued ones, and Deserialize queues them in this order:
            // with 4 running and 9 queued, 4 is taken first after a load.
            section["s"] = new JsonArray([.. active.Select(Save).Concat(queued.Select(Save)).Where(data => data != null)]);
            return section;
        }

        public void Deserialize(JsonObject? data)
        {
            Stop();
            complete.Clear();
            // OfType drops ids for which the database has no quest, so complete never gets a null
            // from here.
            complete.AddRange((data.GetWhole<JsonArray>("c") ?? []).Select(id => QuestDatabase.Instance?[ExSystemObject.Cast(id, -1)]).OfType<QuestData>());
            customOrder = data.GetWhole<JsonArray>("o") is { } order ? [.. order.Select(id => FindOrdered(ExSystemObject.Cast(id, 0))).OfType<QuestData>()] : null;
            queued.Clear();
            __savegames.Clear();
            // TryAdd accepts only the first record of an id, so a quest that is listed twice is
            // queued once.
            foreach (var saved in _ISerializeableHelpers.Records(data.GetWhole<JsonArray>("s")))
                if (QuestDatabase.Instance?[saved.Get(IdKey, -1)] is { } quest && __savegames.TryAdd(quest.ID, saved))
                    queued.Enqueue(quest);
        }

        /// <summary>Whether a step of the quest was saved, so that it has begun for good.</summary>
        bool IsUnderWay(QuestData quest) => GetSavegame(quest, removeData: false) is { } data && (data.ContainsKey("s") || data.ContainsKey("da"));

        static JsonArray ToIds(IEnumerable<QuestData> quests) => [.. quests.Select(quest => (JsonNode)quest.ID)];

        static QuestData? FindOrdered(int id)
        {
            var quest = QuestDatabase.Instance?[id];
            if (quest == null)
                Log.Error($"Failed to load custom quest order! Quest with id {id} not found!");
            return quest;
        }

        /// <summary>A quest that waits for its turn keeps what it had reached.</summary>
        JsonObject Save(QuestData quest) => (JsonObject?)GetSavegame(quest, removeData: false)?.DeepClone() ?? new() { [IdKey] = quest.ID };

        /// <summary>A quest whose steps can't be written begins anew, but isn't lost.</summary>
        static JsonObject? Save(QuestActionsOrder order)
        {
            if (!order.IsAlive())
                Log.Error("Quest from active list is null. Saves may become currupt");
            else if (order.OwnerQuest == null)
                Log.Error("Quest's OwnerQuest is not specified for some weird reason.");
            else
            {
                // If quest 7 can't write its steps, its record is just {"_i": 7}. IsUnderWay finds
                // neither "s" nor "da" in it, and the quest starts from the beginning.
                var data = SaveSteps(order) ?? (order.IsComplete ? new() { ["cmp"] = true } : []);
                data[IdKey] = order.OwnerQuest.ID;
                return data;
            }
            return null;
        }

        static JsonObject? SaveSteps(QuestActionsOrder order)
        {
            // An exception here costs one quest its steps; uncaught, it would end the saving of
            // the whole line.
            try
            {
                if (order.Serialize() is { } data)
                    return data;
                Log.Error("Trying to serialize inactive quest! What is it doing in active quest's list?");
            }
            catch (Exception error)
            {
                Log.Error("Unknown error!");
                Log.Exception(error, order);
            }
            return null;
        }
    }
}
