/*
 * Showcases whose Open leads to the quit window or to UISuperFriendly.
 */
namespace Tervik.Town.Settings;

sealed class QuitQuestion : Showcase
{
    public override void Open() => GUIManager.OpenWindow<QuitWindow>();
}

sealed class OtherGame : Showcase
{
    public override void Open() => GUIManager.OpenWindow<UISuperFriendly>();
}
