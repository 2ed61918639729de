/*
 * Adds three "magic" straight to the player's current items, without opening a window.
 */
namespace Tervik.Town.Magic;

sealed class MagicGained : Showcase
{
    public override void Open() => PlayerItems.Current.AddItem(Some("magic", 3), null, ProcessMethod.NoCheck, DisplayType.Normal);
}
