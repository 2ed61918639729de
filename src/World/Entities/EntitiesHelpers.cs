/*
 * Gives a player's entities as an extension call; a null player is passed on to
 * PlayerEntities.Get.
 */
namespace Tervik.SDK.Entities;

public static class EntitiesHelpers
{
    public static PlayerEntities? Entities(this Player? player) => PlayerEntities.Get(player);
}
