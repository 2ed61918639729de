/*
 * Leads an object through four sizes: coming, it shoots beyond its full size and settles; going,
 * it narrows and stretches before it shrinks to nothing. Show switches the object on before the
 * tween starts, since it has to be seen growing.
 */
namespace Tervik.Town.Batches;

/// <summary>How a thing of a batch comes and goes. What faces the viewer keeps its depth.</summary>
static class Pops
{
    const float InTime = 0.3f, OutTime = 0.5f;

    static readonly Vector2[] comes = [new(0.2f), new(1.1f, 0.8f), new(0.95f, 1.1f), new(1)];
    static readonly Vector2[] goes = [new(1), new(0.9f, 1.1f), new(0.7f, 1.2f), new(0)];

    public static void Show(Transform target)
    {
        target.SceneObject.IsOn = true;
        Scale(target, InTime, comes);
        AudioController.Play("pop", target.Position, 1);
    }

    public static void Hide(Transform target)
    {
        if (Scale(target, OutTime, goes) is { } tween)
            tween.Finished = gone => gone.SceneObject.IsOn = false;
    }

    public static TweenScaleMulti? Scale(Transform target, float time, Vector2[] sizes)
    {
        var billboard = target.SceneObject.GetInChildren<Billboard>(withInactive: true);
        var scaled = billboard?.SceneObject ?? target.SceneObject;
        // A billboard starts from its own scale without the sign, anything else from 1.
        var size = billboard == null ? Vector3.One : Vector3.Abs(scaled.Transform.LocalScale);
        // The depth follows the width, so (1.1, 0.8) becomes (1.1, 0.8, 1.1); for a billboard it
        // stays 1.
        return TweenScaleMulti.Begin(scaled, time, size, Array.ConvertAll(sizes, one => new Vector3(one, billboard == null ? one.X : 1)));
    }
}
