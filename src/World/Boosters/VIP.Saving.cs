/*
 * Carries the boosters from one loaded game to the next. Init hooks into purchases, the shop and
 * the player's loading. DisableAll brings boosters and their bonuses to level 0, OnDeserialize
 * fills the static arrays and runs the early bonuses, and EnabledOnLoad runs the rest. The reset
 * matters because a bonus acts only when its level changes: one left at 2 would ignore a new
 * game's 2.
 */
namespace Tervik.SDK;

partial class VIP
{
    /// <summary>Nobody ever had a booster so often.</summary>
    const int HighestLevel = 9999;

    /// <summary>Switches the boosters on and off with the saved game. Runs before the first scene.</summary>
    public static void Init()
    {
        if (Instance is not { } vip)
            return;
        VirtualGood.OnGlobalPurchased += vip.OnGoodPurches;
        BankBundles.CheckProductType += CheckProductType;
        Store.CatalogLoaded += vip.OnIapLoaded;
        Store.OnNextLoad(() => vip.CheckUnsubscribe(BoosterType.Subscribtion));
        Player.OnBeforeLoad += vip.DisableAll;
        Player.OnLoaded += vip.EnabledOnLoad;
        PlayerData.SerializationSubscribeOwn<JsonObject>(SaveKey, vip.OnSerialize, vip.OnDeserialize, callBeforeDeserialize: true);
    }

    void DisableAll(Player player, bool firstLoad)
    {
        if (!player.IsCurrent())
            return;
        IsRestoring = true;
        foreach (var booster in Settings)
            booster.Deactivate();
        IsRestoring = false;
    }

    void EnabledOnLoad(Player player, bool firstLoad)
    {
        if (!player.IsCurrent())
            return;
        EnableAll(Bonus.Order.OnLoad);
        // If the catalogue came before the game was ready, OnIapLoaded turned it away, so it is
        // handled now.
        if (Store.Loaded)
            OnIapLoaded();
    }

    /// <summary>
    /// Goes through the Bonuses list from its end. The booster levels must be set already, since
    /// each bonus sums them up.
    /// </summary>
    void EnableAll(Bonus.Order order)
    {
        IsRestoring = true;
        foreach (var bonus in Bonuses.AsEnumerable().Reverse())
            if (bonus.ActivationOrder == order)
                bonus.Activate();
        IsRestoring = false;
    }

    JsonObject? OnSerialize(Player player)
    {
        var bonuses = new JsonArray();
        // A bonus of two boosters is written twice; RestoreBonuses takes the last entry with its
        // name.
        foreach (var bonus in Settings.SelectMany(booster => booster.Bonuses))
            if (bonus.IsActive && bonus.Serialize() is { } data)
                bonuses.Add(new JsonObject { ["n"] = bonus.Name, ["d"] = data });
        return new()
        {
            ["l"] = new JsonArray([.. boosterLevels]),
            ["s"] = new JsonArray([.. activeSubscriptions]),
            ["t"] = new JsonArray([.. boosterTimers.Select(end => (long)end)]),
            ["bd"] = bonuses,
            ["uf"] = (long)unsufficientFundsEndTime,
        };
    }

    void OnDeserialize(Player player, JsonObject? data)
    {
        Read(data.GetWhole<JsonArray>("l"), boosterLevels);
        // A bonus adds up the levels of several.
        for (var i = 0; i < boosterLevels.Length; i++)
            boosterLevels[i] = Math.Clamp(boosterLevels[i], 0, HighestLevel);
        var ends = new long[boosterTimers.Length];
        Read(data.GetWhole<JsonArray>("t"), ends);
        Array.ConvertAll(ends, Moment.Saved).CopyTo(boosterTimers, 0);
        activeSubscriptions.Clear();
        foreach (var tag in data.GetWhole<JsonArray>("s") ?? [])
            activeSubscriptions.AddOnce(ExSystemObject.Cast(tag, ""));
        unsufficientFundsEndTime = Moment.Saved(data.Get("uf", 0L));
        RestoreBonuses(data.GetWhole<JsonArray>("bd") ?? []);
        // Silent, so that no bonus acts on a sum that is only half filled in. The saves are
        // restored before this because activation hands them to the bonus.
        foreach (var booster in Settings)
            booster.SetLevel(BoosterGetLevel(booster.BoosterType), silent: true);
        EnableAll(Bonus.Order.PlayerData_BeforeDeserialize);
    }

    /// <summary>Gives every bonus what this game has saved for it, and nothing of the game that was open before.</summary>
    void RestoreBonuses(JsonArray saved)
    {
        foreach (var bonus in Settings.SelectMany(booster => booster.Bonuses).Concat(Bonuses))
            bonus.Restore(saved.OfType<JsonObject>().LastOrDefault(entry => entry.Get<string>("n") == bonus.Name).Get<JsonObject>("d"));
    }

    /// <summary>
    /// Fills the whole array: where the save is null or too short, the slot gets the cast of null,
    /// and surplus entries are ignored.
    /// </summary>
    static void Read<T>(JsonArray? saved, T[] values) where T : struct
    {
        for (var i = 0; i < values.Length; i++)
            values[i] = ExSystemObject.Cast<T>(i < saved?.Count ? saved[i] : null);
    }
}
