/*
 * Fills a reusable row of a scroll list from the AlmanacDay in its Data, each time it is shown.
 */
using System.Globalization;

namespace Tervik.Town.Windows;

/// <summary>A day of the almanac.</summary>
public sealed class AlmanacRow : PooledScrollPanelItem
{
    [Designer] Shape card = null!;
    [Designer] Image icon = null!;
    [Designer] Text date = null!;
    [Designer] Text title = null!;
    [Designer] Text info = null!;
    [Designer] Color todaysColor = Color.Parse("#E2F4C4");

    Color usualColor;

    /// <summary>
    /// Remembered before OnShow can tint the card, so that a row reused for another day loses
    /// today's color.
    /// </summary>
    protected override void OnWake() => usualColor = card.Color;

    public override void OnShow()
    {
        var day = (AlmanacDay)Data!;
        card.Color = day.IsToday ? todaysColor : usualColor;
        icon.Sprite = day.Good.Icon;
        // "M" gives month and day without the year, in the order and words of the game's language.
        date.Value = day.Date.ToString("M", CultureInfo.GetCultureInfo(Language.CurrentLanguage.ToString()));
        title.Value = Language.Get(day.Good.Name);
        info.Value = day.Good.GetDecription(ItemDescription.Type.info);
    }
}

public sealed record AlmanacDay(DateTime Date, ItemData Good, bool IsToday);
