/*
 * Opens the roulette window through GUIManager.
 */
namespace Tervik.Town.PrizeWheel;

sealed class WheelWindow : Showcase
{
    public override void Open() => GUIManager.OpenWindow<UIRoulette>();
}
