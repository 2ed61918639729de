/*
 * Shows one day of a series as UIDailyBonus deals it: Show remembers gift and day, and Init fills
 * the card and picks its look. Neither touches Active, which the window switches off and on again
 * to deal the cards one after another.
 */
namespace Tervik.Town.Gifts;

/// <summary>The card of a day, with its gift.</summary>
public sealed class DayItemPrefab : GUIItem
{
    public enum DayModes { Take, NotTake, CurrentDay, FutureDay, VIPDay, LastDay }

    [Designer] Text countText = null!;
    [Designer] Image? rewardImage;

    /// <summary>Goes with the days that are over.</summary>
    [Designer] SceneObject? decor;

    /// <summary>Marks what was taken.</summary>
    [Designer] Image? tick;
    [Designer] UILocale dayText = null!;
    [Designer] SceneObject activePanel = null!;

    /// <summary>Has a look for each <see cref="DayModes"/>.</summary>
    [Designer] ModeSwitcher modeSwitcher = null!;

    public int myDay { get; private set; }
    public Item? myReward { get; private set; }

    /// <summary>
    /// The number of the enum value is the index of the look, so the order of DayModes must match
    /// the switcher.
    /// </summary>
    public DayModes Mode { get => (DayModes)modeSwitcher.Mode; set => modeSwitcher.Mode = (int)value; }

    /// <summary>Whether the card has been dealt.</summary>
    public bool Active { get => activePanel.IsOn; set => activePanel.IsOn = value; }

    public void Show(int dayItem, int dayCurrent, Item reward, bool isCollected, bool isBonus, bool isLastDay, bool isVipPrize)
    {
        (myReward, myDay) = (reward, dayItem);
        Init(reward, dayItem, dayCurrent, isCollected, false, isLastDay, isVipPrize);
    }

    public void Init(Item bonus, int day, int currentDay, bool isCollected, bool isBonus, bool isLastDay, bool isVipPrize)
    {
        Init();
        countText.Value = bonus.Count.ToStringShortened();
        rewardImage?.Sprite = bonus.Icon;
        // Days count from 0, but the player reads them from 1.
        dayText.UpdateData($"{day + 1}");
        tick?.IsEnabled = isCollected;
        decor?.IsOn = day >= currentDay;
        // The first match wins: an uncollected day 6 that is today, the last and a VIP prize shows
        // CurrentDay; tomorrow it would be VIPDay before LastDay.
        Mode = isCollected ? DayModes.Take
            : day == currentDay ? DayModes.CurrentDay
            : isVipPrize ? DayModes.VIPDay
            : isLastDay ? DayModes.LastDay
            : DayModes.FutureDay;
    }
}
