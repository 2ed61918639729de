/*
 * Plays idle animations picked at random, three loops each, in an endless coroutine that starts
 * when the view is enabled and holds a UnitAppearance.
 */
namespace Tervik.Town.Land;

/// <summary>Clears land that the player has bought.</summary>
public sealed class EntityAreaCleaner : EntityTemporary
{
    const int Rounds = 3;

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        if (GetViewComponentInChildren<UnitAppearance>() is { } figure)
            ViewObject!.Run(Work(figure));
    }

    static IEnumerator Work(UnitAppearance figure)
    {
        while (true)
            yield return figure.PlayLoops(Chance.Pick(figure.IdleAnimationStates), Rounds);
    }
}
