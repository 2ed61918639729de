/*
 * Carries the pool of orders across sessions and, after a load, evens out the customers in the
 * town. Serialize and Deserialize are registered in OnEnable under SavedKey; RestoreNPC runs on
 * Player.OnLoaded. Loading writes the pool's field directly, so OnQuestPoolChanged stays silent
 * and StartCooldown has to be called by hand.
 */
namespace Tervik.Town.Visitors;

// What is left of the orders when the game is closed, and who lives here.
partial class CustomerSpawner
{
    const string SavedKey = "cswn";

    JsonObject Serialize(Player player)
    {
        // Orders held by waiting customers count as left, because loading empties ActivePool.
        var data = new JsonObject { ["c"] = currentQuestPool + ActivePool.Count };
        if (questPoolUpdateTime > Clocks.time)
            data["t"] = (long)questPoolUpdateTime;
        return data;
    }

    void Deserialize(Player player, JsonObject? data)
    {
        ActivePool.Clear();
        this.StopCoroutine(ref cooldownRoutine);
        if (!player.IsCurrent())
            return;
        var (size, cooldown) = (QuestPoolSize, QuestPoolCooldown);
        currentQuestPool = Math.Clamp(data.Get("c", size), 0, size);
        // The clock may have been set back since.
        questPoolUpdateTime = Math.Min(Moment.Saved(data.Get("t", 0L)), Clocks.time + cooldown);
        // Catches up on the time away: with 1 of 4 orders, a cooldown of 300 and a time 400
        // seconds past, two come back and the third is due in 200.
        for (; currentQuestPool < size; currentQuestPool++)
        {
            if (questPoolUpdateTime <= 0)
                questPoolUpdateTime = Clocks.time + cooldown;
            if (questPoolUpdateTime >= Clocks.time)
                break;
            questPoolUpdateTime += cooldown;
        }
        StartCooldown(currentQuestPool);
    }

    /// <summary>Sees to it that everybody is there, and only once.</summary>
    void RestoreNPC(Player player, bool isFirst)
    {
        if (!player.IsCurrent())
            return;
        foreach (var info in Pathes)
        {
            var present = PlayerEntities.Current.GetEntities(info.Unit).ToList();
            if (present.Count == 0)
                Restore(info);
            var left = present.Count;
            // Goes from the last to the first; default ones are skipped without lowering the
            // count, so at least one stays.
            foreach (var extra in present.AsEnumerable().Reverse())
                if (!extra.IsDefault && --left >= 1)
                {
                    Log.Warning($"Removing extra NPC of type {extra.name}");
                    extra.Destroy(isClearing: false, removeViewObject: true);
                }
        }
    }

    static void Restore(UnitPathInfo info)
    {
        Log.Warning($"Found missing NPC {info.Unit.Name}. Restoring.");
        EntityBase.Create(info.Unit, info.Path.GetRandom()?.GetRandomPoint(false, null) ?? Vector3.Zero, null, PlayerEntities.Current);
    }
}
