/*
 * Calls Show(3), so the range shown starts and ends at level 3.
 */
namespace Tervik.Town.Levels;

sealed class LevelFeastWindow : Showcase
{
    public override void Open() => UILevelUpInterface.Show(3);
}
