/*
 * Shows the icon and title of a bonus, with its description as a hint behind the info button.
 */
namespace Tervik.Town.Bank;

/// <summary>A bonus of the subscription.</summary>
public sealed class UISubscribeItem : ItemPrefab
{
    [Designer] Button infoButton = null!;

    public void Init(VIP.Bonus bonus)
    {
        Init(bonus.Icon, bonus.Title, false);
        // Init may run again on the same row; a tap would otherwise show the earlier hint too.
        infoButton.Clicked.Clear();
        infoButton.Clicked.Raised += () => UISubscribe.ShowHint(Transform, bonus.Description);
    }
}
