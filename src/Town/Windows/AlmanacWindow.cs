namespace Tervik.Town.Windows;

/// <summary>The farmer's year: for every day one of the good things of the town.</summary>
public sealed class AlmanacWindow : WindowBase
{
    [Designer] PooledScrollPanel list = null!;

    protected override void OnOpen()
    {
        var today = Clocks.DateTimeNow.Date;
        var goods = ItemDatabase.Instance.Where(item => !item.Settings.IsCurrency).ToList();
        var days = new List<AlmanacDay>();
        for (var date = new DateTime(today.Year, 1, 1); date.Year == today.Year; date = date.AddDays(1))
            days.Add(new(date, goods[days.Count % goods.Count], date == today));
        list.Set(days, true);
        list.ScrollTo(today.DayOfYear - 1);
    }
}
