/*
 * Opens the level-up window for level 3 alone, through Show(3).
 */
namespace Tervik.Town.LevelFeast;

sealed class LevelFeastWindow : Showcase
{
    public override void Open() => UILevelUpInterface.Show(3);
}
