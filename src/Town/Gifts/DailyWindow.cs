/*
 * Opens UIDailyBonus on the first EntityDailyDefault, after lifting the player to at least level
 * 3.
 */
namespace Tervik.Town.Gifts;

sealed class DailyWindow : Showcase
{
    public override void Open()
    {
        Player.Current.level = Math.Max(Player.Current.level, 3);
        UIDailyBonus.Instance!.Open(PlayerEntities.Current.GetEntities().OfType<EntityDailyDefault>().First());
    }
}
