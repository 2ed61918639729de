namespace Tervik.SDK.Quests;

/// <summary>A step of an achievement.</summary>
public sealed class AchievementLevel
{
    /// <summary>Counted from the very beginning.</summary>
    [Designer] public int goal { get; set; } = 1;
    [Designer] public Item[] reward { get; set; } = [];
}
