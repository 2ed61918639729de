namespace Tervik.SDK.World.Areas;

/// <summary>A rule for what land costs and who may buy it. A custom value that is given wins.</summary>
public abstract class AreaInfoController : Component
{
    /// <summary>Why an area can't be bought now, in the player's language; null when it can.</summary>
    public virtual string? GetAreaUnlockable(Area area) =>
        Player.Current.level < area.Level ? Language.Get("Level_needed", $"{area.Level}")
        : area.EnabledForOpen ? null
        : Language.Get("NeighboursFirst");

    /// <summary>The player's level from which it can be bought.</summary>
    public virtual int GetAreaLevel(Area area) => area.Level;

    public virtual List<Item> GetAreaPrice(Area area, List<Item>? customPrice) => customPrice ?? [];

    public virtual List<Item> GetAreaReward(Area area, List<Item>? customReward) => customReward ?? [];

    /// <summary>How many seconds the clearing takes; below 1 it opens at once.</summary>
    public virtual int GetAreaUnlockTime(Area area, int customTime) => customTime;
}
