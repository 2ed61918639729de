/*
 * Raises the player's level to 3, if lower, for the "coop" showcase.
 */
namespace Tervik.Town.Animals;

sealed class Feeding() : EntityShowcase("coop")
{
    protected override void Prepare(ComponentJobQueueData? jobs) => Player.Current.level = Math.Max(Player.Current.level, 3);
}
