/*
 * Saves and restores the jobs, the uncollected products and the bought slots. Serialize leaves out
 * what is empty or basic, and returns null if nothing remains; Deserialize rebuilds the queue in
 * saved order, then corrects its times.
 */
namespace Tervik.SDK.Entities;

partial class ComponentJobQueueData
{
    public override JsonObject? Serialize()
    {
        var data = new JsonObject();
        if (GotJob())
            data["jb"] = _ISerializeableHelpers.Serialize<EntityJob>([.. jobs]);
        if (GotDrop())
            data["dr"] = _ISerializeableHelpers.Serialize(drop);
        if (queueSlots > queueSlotsBasic)
            data["s"] = queueSlots;
        return data.Count > 0 ? data : null;
    }

    public override void Deserialize(JsonObject? data)
    {
        jobs.Clear();
        lastAddedJob = null;
        foreach (var saved in _ISerializeableHelpers.Records(data.Get<JsonArray>("jb")))
            jobs.Enqueue(lastAddedJob = new(saved));
        // Needs the whole queue, since it looks at the current job and shifts them all.
        MendClock();
        if (data.Get<JsonArray>("dr") is { } drops)
        {
            drop.Clear();
            foreach (var saved in _ISerializeableHelpers.Records(drops))
                drop.Add(new(saved));
        }
        var slots = data.Get("s", queueSlotsBasic);
        // With 2 basic slots and at most 5, a saved 1 gives 2 and a saved 9 gives 5.
        queueSlots = slots < queueSlotsBasic ? queueSlotsBasic : Math.Min(slots, queueSlotsMax);
    }

    /// <summary>A running job can't take longer than its length. If it seems to, somebody has set back the clock since.</summary>
    void MendClock()
    {
        if (GetCurrentJob() is not { Length: >= 0 } running || running.Timer <= running.Length)
            return;
        // A job of length 60 that ends in 100 seconds is 40 ahead. Taking 40 off every job leaves
        // this one 60 and keeps the gaps between them.
        var ahead = running.endingTime - Clocks.time - running.Length;
        Log.Warning($"The jobs of {Entity} were {ahead} seconds ahead of the clock.");
        foreach (var job in jobs)
            job.endingTime -= ahead;
    }
}
