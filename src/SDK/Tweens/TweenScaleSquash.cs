namespace Tervik.SDK.Tweens;

/// <summary>Squashes and stretches an object again and again until it is told to stop.</summary>
public sealed class TweenScaleSquash : TweenStages
{
    public static void Begin(SceneObject go, float duration, Vector3 baseScale, params Vector3[] scale) =>
        Begin<TweenScaleSquash>(go, duration, baseScale, scale, TweenStyle.Loop);

    /// <summary>Ends it with its present round.</summary>
    public static void Stop(SceneObject go)
    {
        if (go.Get<TweenScaleSquash>() is { } tween)
            tween.Style = TweenStyle.Once;
    }
}
