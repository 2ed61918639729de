namespace Tervik.Town.Ruins;

/// <summary>Somebody who can be sent to ruins, and what he has an eye for.</summary>
public sealed class ExplorerSettings
{
    /// <summary>Knows nothing in particular. Stands in for whoever can't be told any more.</summary>
    public static readonly ExplorerSettings Nobody = new();

    [Designer] public EntityData? Mob { get; private set; }

    /// <summary>What he finds more often than others.</summary>
    [Designer] public RuinRewardPackTag[] PackTags { get; private set; } = [];

    /// <summary>How much more often, as the argument M of a chance.</summary>
    [Designer(Min = 0, Max = 100)] public float ChanceCoef { get; private set; }

    /// <summary>How much more of everything he brings, as the argument M of a count.</summary>
    [Designer] public float CountCoef { get; private set; }

    /// <summary>The player's level from which he can be sent.</summary>
    [Designer] public int Level { get; private set; }
}
