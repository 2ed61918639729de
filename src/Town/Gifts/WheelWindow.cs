/*
 * Shows the prize wheel as a showcase by opening its window.
 */
namespace Tervik.Town.Gifts;

sealed class WheelWindow : Showcase
{
    public override void Open() => GUIManager.OpenWindow<UIRoulette>();
}
