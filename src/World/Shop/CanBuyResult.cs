/*
 * Each obstacle has its own bit, so one result can carry several of them.
 */
namespace Tervik.SDK.Entities;

/// <summary>What speaks against a purchase.</summary>
[Flags]
public enum CanBuyResult : byte
{
    Success = 0,
    FailNotBuyable = 1,
    FailInsufficientLevel = 2,
    FailLimitReached = 4,
    FailNeedParent = 8,
    FailPoplulationLimit = 16,
    FailCustom = 32,
}
