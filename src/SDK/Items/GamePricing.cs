namespace Tervik.SDK.Items;

/// <summary>What waiting, coins and goods cost in gems, and the present price, time and experience of every item.</summary>
public sealed class GamePricing : Component
{
    public delegate void SpeedUpPriceDelegate(ref double price);

    /// <summary>A running timer that can be sped up.</summary>
    public interface IHandle
    {
        /// <summary>Seconds left.</summary>
        int Timer { get; }

        /// <summary>Whose timer it is.</summary>
        DatabaseEntry Entry { get; }
    }

    static GamePricing instance = null!;
    static SpeedUpPriceDelegate? coinPriceCalculate, timePriceCalculate;

    static GamePricing() => Statics.OnReset(() =>
    {
        (instance, coinPriceCalculate, timePriceCalculate, PriceCalculationModified) = (null!, null, null, null);
        (PriceMultiplier, TimeMultiplier, ExpMultiplier) = (new(), new(), new());
    });

    /// <summary>Gems for seconds of waiting.</summary>
    [Designer] List<ValuePrice> TimeToGems = [];

    /// <summary>Formulas of X, the price by the table, for the timers of single categories.</summary>
    [Designer] ExpressionBySettings[] SettingsExpressions = [];

    /// <summary>What part of the price is saved when NUM timers are sped up together.</summary>
    [Designer] ExpressionSavedArgs MassDiscountDefault = new("0.2");
    [Designer] ExpressionBySettings[] SettingsMassExpressions = [];

    /// <summary>Gems for coins.</summary>
    [Designer] List<ValuePrice> CoinToGems = [];

    /// <summary>Seconds that a tap takes off a timer, by the timer's whole length.</summary>
    [Designer] List<ValuePrice> TapSpeedup = [];

    /// <summary>Formulas of X, the seconds by the table, for the timers of single categories.</summary>
    [Designer] ExpressionBySettings[] TapSettingsExpressions = [];

    /// <summary>Prices have to be read again.</summary>
    public static event Action? PriceCalculationModified;

    /// <summary>Changes what coins cost.</summary>
    public static event SpeedUpPriceDelegate CoinPriceCalculate
    {
        add => SetHook(ref coinPriceCalculate, coinPriceCalculate + value);
        remove => SetHook(ref coinPriceCalculate, coinPriceCalculate - value);
    }

    /// <summary>Changes what waiting costs. For a timer of some definition it is asked twice.</summary>
    public static event SpeedUpPriceDelegate TimePriceCalculate
    {
        add => SetHook(ref timePriceCalculate, timePriceCalculate + value);
        remove => SetHook(ref timePriceCalculate, timePriceCalculate - value);
    }

    public static Recalculator<double> PriceMultiplier { get; private set; } = new();
    public static Recalculator<int> TimeMultiplier { get; private set; } = new();
    public static Recalculator<double> ExpMultiplier { get; private set; } = new();

    public static double SpeedUpPrice(int seconds) => Hooked(timePriceCalculate, FindValue(instance.TimeToGems, seconds));

    public static double SpeedUpPrice(int seconds, DatabaseEntry entry)
    {
        var price = SpeedUpPrice(seconds);
        return Hooked(timePriceCalculate, BySettings(instance.SettingsExpressions, entry, price));
    }

    public static double SpeedUpPrice(IHandle? handle) => handle == null ? 0 : SpeedUpPrice(handle.Timer, handle.Entry);

    /// <summary>Several timers together, with the discount.</summary>
    public static double SpeedUpPrice(IEnumerable<IHandle?> handles)
    {
        var total = handles.Sum(SpeedUpPrice);
        return total <= 0.1f ? 0 : Math.Max(0, Math.Floor(total * (1 - MassSpeedUpDiscount(handles))));
    }

    /// <summary>The part of the price that is saved.</summary>
    public static float MassSpeedUpDiscount(IEnumerable<IHandle?>? handles)
    {
        var timers = handles?.OfType<IHandle>().ToList() ?? [];
        if (timers.Count == 0)
            return 0;
        var formula = timers.Select(timer => Find(instance.SettingsMassExpressions, timer.Entry)).FirstOrDefault(found => found != null);
        return (float)(formula ?? instance.MassDiscountDefault).Evaluate(new Expression.Arg("NUM", timers.Count));
    }

    public static double CoinPrice(double coins) => Hooked(coinPriceCalculate, FindValue(instance.CoinToGems, coins));

    /// <summary>Goods cost at least a gem each; currencies don't.</summary>
    public static double ItemPrice(IItem? item)
    {
        if (item?.Data is not { } data)
            return 0;
        return Math.Max(CoinPrice(item.Count * data.BasicPrice), data.Settings.IsCurrency ? 0 : item.Count);
    }

    public static double ItemPrice(IEnumerable<IItem?>? items) => items?.Sum(ItemPrice) ?? 0;

    /// <summary>The seconds that one tap takes off a timer of this whole length.</summary>
    public static int TapSpeedUpTime(long length) => (int)FindValue(instance.TapSpeedup, length);

    public static int TapSpeedUpTime(long length, DatabaseEntry entry) =>
        (int)BySettings(instance.TapSettingsExpressions, entry, TapSpeedUpTime(length));

    public static double GetFinalPrice(ItemData? item) => PriceMultiplier.GetValue(item);

    public static int GetFinalTime(ItemData? item) => TimeMultiplier.GetValue(item);

    public static double GetFinalExp(ItemData? item) => ExpMultiplier.GetValue(item);

    protected override void OnEnable()
    {
        instance = this;
        PriceMultiplier.Init(ById(item => item.BasicPrice));
        TimeMultiplier.Init(ById(item => item.BasicTime));
        ExpMultiplier.Init(ById(item => item.ExpOnUse));
    }

    static T[] ById<T>(Func<ItemData, T> value)
    {
        var values = new T[ItemDatabase.Instance.MaxID + 1];
        foreach (var item in ItemDatabase.Instance)
            values[item.ID] = value(item);
        return values;
    }

    static void SetHook(ref SpeedUpPriceDelegate? hook, SpeedUpPriceDelegate? value)
    {
        hook = value;
        PriceCalculationModified?.Invoke();
    }

    static double Hooked(SpeedUpPriceDelegate? hook, double price)
    {
        hook?.Invoke(ref price);
        return price;
    }

    /// <summary>The first row that reaches the amount, else the last one. Nothing costs nothing.</summary>
    static double FindValue(List<ValuePrice> rows, double amount)
    {
        if (amount <= 0 || rows.Count == 0)
            return 0;
        var row = rows.Find(row => row.Value >= amount) ?? rows[^1];
        return row.Expression.IsDefined()
            ? row.Expression.Evaluate(new("L", Player.Current.level), new Expression.Arg("V", amount))
            : row.Price;
    }

    static double BySettings(ExpressionBySettings[] table, DatabaseEntry entry, double value) =>
        Find(table, entry) is { } formula && formula.IsDefined() ? formula.EvaluateToInt(new Expression.Arg("X", value)) : value;

    static ExpressionSavedArgs? Find(ExpressionBySettings[] table, DatabaseEntry entry) =>
        Array.Find(table, row => row.Entry?.Settings == entry.Settings)?.Expression;
}
