/*
 * Shows and hides objects with a scaling by PopOnEnable: Show switches the object on before it
 * grows, Hide switches it off only when the shrinking has finished.
 */
namespace Tervik.Town.Scenery;

/// <summary>How a thing of a batch comes and goes.</summary>
static class Pops
{
    const float InTime = 0.3f, OutTime = 0.5f;

    /// <summary>
    /// Overshoots to 1.1 wide and 0.8 high before it settles at 1.
    /// </summary>
    static readonly Vector2[] comes = [new(0.2f), new(1.1f, 0.8f), new(0.95f, 1.1f), new(1)];
    static readonly Vector2[] goes = [new(1), new(0.9f, 1.1f), new(0.7f, 1.2f), new(0)];

    public static void Show(Transform target)
    {
        target.SceneObject.IsOn = true;
        PopOnEnable.DoScaling(target, InTime, comes);
        AudioController.Play("pop", target.Position, 1);
    }

    public static void Hide(Transform target)
    {
        if (PopOnEnable.DoScaling(target, OutTime, goes) is { } tween)
            tween.Finished = gone => gone.SceneObject.IsOn = false;
    }
}
