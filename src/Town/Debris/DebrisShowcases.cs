/*
 * Fixes the name that each showcase hands to its base constructor.
 */
namespace Tervik.Town.Debris;

sealed class ToolsForDebris() : EntityShowcase("oak");

sealed class RakeForLeaves() : EntityShowcase("leaf-pile");
