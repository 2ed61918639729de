namespace Tervik.SDK.World.Areas;

public partial class Area
{
    /// <summary>Whether the clearing ended while the game was closed, so that the player still has to get the reward.</summary>
    bool isRewardDue;

    /// <summary>Null for what every town begins with.</summary>
    public JsonObject? Serialize()
    {
        if (UnlockedByDefault || !Unlocked && unlockFinishTime <= 0)
            return null;
        var entry = new JsonObject { ["i"] = Index };
        if (unlockFinishTime > 0)
            (entry["t"], entry["tc"], entry["r"]) = ((long)unlockFinishTime, UnlockTimeCashed, BoughtBefore);
        return entry;
    }

    /// <summary>Back to how every town begins.</summary>
    public void BeforeDeserialize()
    {
        (UnlockFinishTime, UnlockTimeCashed, BoughtBefore, isRewardDue) = (0, 0, null, false);
        Unlocked = UnlockedByDefault;
    }

    public void Deserialize(JsonObject entry)
    {
        if (Unlocked)
            return;
        long time = Moment.Saved(entry.Get("t", 0L));
        BoughtBefore = entry.Get("r", -1) is >= 0 and var bought ? bought : null;
        UnlockTimeCashed = entry.Get("tc", UnlockTime);
        if (time >= Clocks.time)
        {
            UnlockFinishTime = Math.Min(time, Clocks.time + UnlockTimeCashed);
            if (UnlockFinishTime < time)
                Log.Warning($"Area {Index} was to be cleared later than it can take; the clock must have been set back.");
            return;
        }
        // Only what was being cleared has a time, whatever has become of it.
        isRewardDue = entry.ContainsKey("t");
        UnlockFinishTime = 0;
        Unlocked = true;
    }

    /// <summary>Opens an area for good.</summary>
    public void Deserialize()
    {
        UnlockFinishTime = 0;
        Unlocked = true;
    }

    /// <summary>To be called when the whole town is loaded.</summary>
    internal void GiveLateReward()
    {
        if (isRewardDue)
            GiveReward();
        isRewardDue = false;
    }
}
