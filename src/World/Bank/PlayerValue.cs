using System.Globalization;

namespace Tervik.SDK;

/// <summary>What the player has paid so far. Offers and advertising adapt to it.</summary>
public sealed partial class PlayerValue : PlayerStored<PlayerValue>
{
    public const string NameShort = "ltv";
    public const string NameFull = "Life Time Value";

    [Flags]
    public enum SpendingType { Unknown = 1, NotSpend = 2, WillSpend = 4, IsPaying = 8 }

    [Flags]
    public enum StayingType { Unknown = 1, NotStay = 2, WillStay = 4 }

    public enum SpendingValue { FreeCustomer, PayingCustomer, FormerSubscriber, CurrentSubscriber }

    /// <summary>What a paying player's power counts beside that of others.</summary>
    const double PayingFactor = 5;

    static readonly int[] customEventPoints = [1, 2, 3, 5, 8, 10, 15, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110, 120, 130, 140, 150];

    /// <summary>In it, L is the player's level and S the gems.</summary>
    [Designer] Expression whaleDefiner = new();

    /// <summary>In it, L is the player's level and SP the spending power.</summary>
    [Designer] Expression gemStoringNorm = new();
    [Designer] Expression coinStoringNorm = new();

    [Designer] SpendingType willPay = SpendingType.NotSpend;
    [Designer] StayingType willStay = StayingType.Unknown;

    float crudeLTV;

    /// <summary>All gains and losses of gems together.</summary>
    double gemsSpent;

    static PlayerValue() => Statics.OnReset(() => (OnPurchaseCompleted, OnValueReached) = (null, null));

    /// <summary>A payment went through: the bundle, its price and the currency.</summary>
    public static event Action<string, float, string>? OnPurchaseCompleted;

    /// <summary>The value of the player has passed one of some points.</summary>
    public static event Action<int>? OnValueReached;

    public List<PurchaseData> PurchaseList { get; } = [];

    public bool isPaying => PurchaseList.Exists(purchase => purchase.status == PurchaseData.Completed);
    public SpendingType Spending => isPaying ? SpendingType.IsPaying : willPay;
    public StayingType Staying => willStay;

    public SpendingValue SpendingCategory
    {
        get
        {
            if (!isPaying)
                return SpendingValue.FreeCustomer;
            var answers = PurchaseList.Where(purchase => purchase.status == PurchaseData.Completed)
                .Select(purchase => purchase.packageName).Distinct().Select(Store.Subscribed).ToList();
            return answers.Contains(StoreAnswer.Yes) ? SpendingValue.CurrentSubscriber
                : answers.Contains(StoreAnswer.No) ? SpendingValue.FormerSubscriber
                : SpendingValue.PayingCustomer;
        }
    }

    public double SpendingPower => whaleDefiner.Evaluate(Level, new Expression.Arg("S", gemsSpent)) * (isPaying ? PayingFactor : 1);
    public double GemStoringNorm => gemStoringNorm.Evaluate(Level, new Expression.Arg("SP", SpendingPower));
    public double CoinStoringNorm => coinStoringNorm.Evaluate(Level);

    /// <summary>The money that the player has brought, in whole units. What is set is added.</summary>
    public float CrudeLTV
    {
        get => crudeLTV;
        set
        {
            var old = MathF.Round(crudeLTV);
            crudeLTV = old + MathF.Round(value);
            foreach (var point in customEventPoints)
                if (point > old && point <= crudeLTV)
                    OnValueReached?.Invoke(point);
        }
    }

    static Expression.Arg Level => new("L", Player.Current.level);

    /// <summary>How often a bundle was bought, or all of them together.</summary>
    public int GetBuyCount(string? tag) => Bought(tag).Count();

    /// <summary>What was paid for it, in hundredths.</summary>
    public int GetBuySum(string? tag) => (int)MathF.Round(Bought(tag).Aggregate(0f, (sum, purchase) => sum + purchase.localizedPrice) * 100);

    /// <summary>When it was bought last, or 0.</summary>
    public long GetLastBuy(string? tag) => Bought(tag).Select(purchase => purchase.date).DefaultIfEmpty().Max();

    /// <summary>Guests buy too.</summary>
    public override bool CanSave() => true;

    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["ltv"] = crudeLTV, ["gem"] = gemsSpent };
        if (PurchaseList.Count > 0)
            data["iaps"] = new JsonArray([.. PurchaseList.Select(purchase => purchase.Serialize())]);
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        if (data == null)
            return;
        crudeLTV = data.Get("ltv", 0f);
        gemsSpent = data.Get("gem", Player.Current.level * 2);
        if (data.GetWhole<JsonArray>("iaps") is not { } saved)
            return;
        PurchaseList.Clear();
        PurchaseList.AddRange(_ISerializeableHelpers.Records(saved).Select(purchase => new PurchaseData(purchase)));
    }

    /// <summary>Keeps a record of what the shop has taken.</summary>
    internal PurchaseData Add(StorePurchase paid, VirtualGood? good)
    {
        var record = new PurchaseData(paid, good);
        PurchaseList.Add(record);
        return record;
    }

    /// <summary>Tells everybody of a purchase that the player has got.</summary>
    internal void Complete(PurchaseData record)
    {
        var good = record.good;
        OnPurchaseCompleted?.Invoke(
            record.packageId,
            record.localizedPrice > 0 ? record.localizedPrice : good?.Price ?? 0,
            record.isoCurrencyCode != "" ? record.isoCurrencyCode : good?.Currency ?? "");
        record.Finish();
        CrudeLTV = good?.DefaultPrice ?? 1;
    }

    protected override void OnWake() => PlayerItems.ItemsUpdatedEventGlobal += CountGems;

    protected override void OnDestroy()
    {
        PlayerItems.ItemsUpdatedEventGlobal -= CountGems;
        base.OnDestroy();
    }

    void CountGems(Player player, int id, double change)
    {
        if (player.IsCurrent() && id == ItemDatabase.Instance.bankCurrencyId)
            gemsSpent += change;
    }

    IEnumerable<PurchaseData> Bought(string? tag) =>
        PurchaseList.Where(purchase => purchase.status != PurchaseData.Pending && (string.IsNullOrEmpty(tag) || purchase.packageId == tag));
}
