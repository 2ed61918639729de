/*
 * Writes the trader's state under short keys and reads it back. Serialize also changes that state:
 * it restocks when that is due and resets the day's counters when the date has changed. An
 * unrepaired trader saves only the base data. Values of zero are left out, and Deserialize falls
 * back to zero for them.
 */
namespace Tervik.Town.Fair;

partial class EntityTrader
{
    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        if (data == null || !IsRepaired)
            return data;
        if (IsWaiting)
            (data["t"], data["tl"], data["st"]) = (NextAvailable.ToBinary(), NextAvailableDuration, (long)SaleTime);
        // Has to come before the goods and the wish are written, because GenerateItems replaces
        // Items and uses up ItemRequested.
        if (IsRestockDue)
            GenerateItems(true);
        if (Items.Count > 0)
            data["g"] = _ISerializeableHelpers.Serialize(Items);
        // Goods that are only loaded still belong to the player, so they alone don't cause the
        // cart to be saved.
        if (Array.Exists(itemsSelling, item => item is { TimerStarted: true }))
            data["sl"] = _ISerializeableHelpers.Serialize(itemsSelling);
        if (FoundItems is { Length: > 0 })
            data["f"] = _ISerializeableHelpers.Serialize(FoundItems);
        if (Player.IsDateChangedNow)
            requestsMade = promoteTimes = 0;
        Write("p", BuyPaidSlotCount);
        Write("sp", SellPaidSlotCount);
        Write("c", IsHired ? ContractEndTime : 0);
        Write("s", IsSearchAvailable ? 0 : NextSearchTime);
        Write("rqm", requestsMade);
        Write("pr", promoteTimes);
        if (ItemRequested != null)
            data["rq"] = ItemRequested.ID;
        return data;

        void Write(string key, long value)
        {
            if (value > 0)
                data[key] = value;
        }
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        Player.StopCoroutine(ref routine);
        (NextAvailableDuration, SaleTime) = (data.Get("tl", 0), Moment.Saved(data.Get("st", 0L)));
        // Capped by the duration read just above: with 600 saved, at most ten minutes are left
        // after loading.
        available = Math.Min(Moment.Saved(data.Get("t", 0L) / TimeSpan.TicksPerSecond), Clocks.time + NextAvailableDuration);
        (requestsMade, promoteTimes) = Player.IsDateChanged ? (0, 0) : (data.Get("rqm", 0), data.Get("pr", 0));
        ItemRequested = Item.Get(data.Get("rq", -1));
        (BuyPaidSlotCount, SellPaidSlotCount) = (data.Get("p", 0), data.Get("sp", 0));
        if (IsRepaired)
            ReadGoods(data.Get<JsonArray>("g"));
        itemsSelling = [.. Read(data.Get<JsonArray>("sl"), saved => new ItemTimed(saved))];
        // Read returns items without empty places, so the array is sized again here, which needs
        // SellPaidSlotCount to be read already.
        RefreshSellingSlots();
        (ContractEndTime, NextSearchTime) = (Moment.Saved(data.Get("c", 0L)), Moment.Saved(data.Get("s", 0L)));
        FoundItems = data.Get<JsonArray>("f") is { } found ? [.. Read(found, saved => new ItemFlagged(saved))] : null;
        TryCall();
    }

    /// <summary>
    /// GenerateItems uses the wish and the paid slots, so both must be read before this is called.
    /// </summary>
    void ReadGoods(JsonArray? saved)
    {
        if (saved == null || Array.Exists(RestockHours, Player.IsTimeReachedOffline))
            GenerateItems(true);
        else
            Items = [.. Read(saved, item => new ItemFlagged(item))];
    }

    /// <summary>Reads saved goods, but for what is no item any more.</summary>
    static IEnumerable<T> Read<T>(JsonArray? saved, Func<JsonObject, T> read) where T : Item =>
        (saved ?? []).OfType<JsonObject>().Select(read).Where(item => item.Data != null);
}
