/*
 * Fits the current player only when both lists contain the player's own types, so an empty list or
 * a missing profile fits nobody.
 */
namespace Tervik.World.Advertising;

/// <summary>The players for whom some settings hold.</summary>
public abstract class AdSegment
{
    [Designer] List<PlayerValue.SpendingType> spendingMask = [];
    [Designer] List<PlayerValue.StayingType> stayingMask = [];

    public bool isApplicable =>
        PlayerValue.Current is { } profile && stayingMask.Contains(profile.Staying) && spendingMask.Contains(profile.Spending);
}
