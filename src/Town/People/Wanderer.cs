namespace Tervik.Town.People;

/// <summary>Has a character wander on the town's ways, or about where it began.</summary>
public sealed class Wanderer : Component
{
    [Designer] UnitPathMono? ways;

    /// <summary>How far it strolls where there are no ways.</summary>
    [Designer] float range = 1.5f;

    protected override void OnStart()
    {
        var unit = Get<Unit>()!;
        if (ways != null)
            unit.MoveAround(ways.Path, null);
        else
            unit.MoveAround(Transform.Position, new(2 * range), false);
    }
}
