/*
 * Brings up the ad card window for a rewarded ad.
 */
namespace Tervik.Town.HUD;

sealed class ShortBreak : Showcase
{
    public override void Open() => GUIManager.GetWindow<AdCard>()!.Show(AdFormat.Rewarded, "");
}
