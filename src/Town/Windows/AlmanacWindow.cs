namespace Tervik.Town.Windows;

/// <summary>The farmer's year: for every day one of the good things of the town.</summary>
public sealed class AlmanacWindow : WindowBase
{
    [Designer] PooledScrollPanel list = null!;

    protected override void OnOpen()
    {
        var today = Clocks.DateTimeNow.Date;
        var goods = ItemDatabase.Instance.Where(item => !item.Settings.IsCurrency).ToList();
        var first = new DateTime(today.Year, 1, 1);
        var days = Enumerable.Range(0, (first.AddYears(1) - first).Days).Select(day => new AlmanacDay(first.AddDays(day), goods[day % goods.Count], day == today.DayOfYear - 1)).ToList();
        list.Set(days, true);
        list.ScrollTo(today.DayOfYear - 1);
    }
}
