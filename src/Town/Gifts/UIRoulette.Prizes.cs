namespace Tervik.Town.Gifts;

// What there is to win. It stays until something was won, a level was reached or a new day has begun.
partial class UIRoulette
{
    const string Section = "rlt";
    const int Consolation = 100;

    IEnumerable<string> IChecked.FindMistakes() =>
        rewardGenerator.RequestList.SourceList.Count > 0 ? [] : [$"\"{rewardGenerator.Name}\" has no prizes for the wheel"];

    /// <summary>Chooses other prizes, unless one that was won still lies under the pointer.</summary>
    void Renew()
    {
        if (currentReward is null)
            ChoosePrizes(ref currentPrizes, true);
    }

    /// <summary>Fills what is missing; returns whether anything was.</summary>
    /// <param name="doReset">Whether all prizes are chosen anew.</param>
    public bool ChoosePrizes(ref Item[]? prizes, bool doReset)
    {
        if (prizes == null || doReset)
            prizes = new Item[sectors.Length];
        Array.Resize(ref prizes, sectors.Length);
        var pool = new List<Item>();
        var isAnyNew = false;
        for (var i = prizes.Length - 1; i >= 0; i--)
        {
            if (prizes[i] is { Data: not null })
                continue;
            if (pool.Count == 0)
                FillPool(pool);
            var drawn = Chance.Range(0, pool.Count);
            prizes[i] = pool[drawn];
            pool.RemoveAt(drawn);
            isAnyNew = true;
        }
        return isAnyNew;
    }

    void FillPool(List<Item> pool)
    {
        pool.AddRange(rewardGenerator.Generate()?.Tasks ?? []);
        if (pool.Count > 0)
            return;
        Log.Error($"Empty tasks generated for {rewardGenerator.Name}");
        pool.Add(new(Item.Coin, Consolation));
    }

    JsonObject? Serialize(Player player)
    {
        if (currentPrizes == null)
            return null;
        if (player.IsDateChangedNow)
            Renew();
        var data = new JsonObject { ["l"] = new JsonArray([.. currentPrizes!.Select(prize => prize.Serialize())]) };
        if (currentReward is { } won)
            data["r"] = won.Serialize();
        return data;
    }

    void Deserialize(Player player, JsonObject? data)
    {
        currentReward = data.Get<JsonObject>("r") is { } won ? new Item(won) : null;
        payed = currentReward is not null;
        currentPrizes = data.Get<JsonArray>("l") is { } saved ? [.. saved.Select(prize => new Item(prize as JsonObject))] : null;
        ChoosePrizes(ref currentPrizes, player.IsDateChanged && currentReward is null);
    }
}
