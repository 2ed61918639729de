namespace Tervik.SDK.Tweens;

/// <summary>Pops, jumps and lands: scales an object once through several sizes.</summary>
public sealed class TweenScaleMulti : TweenStages
{
    public static TweenScaleMulti? Begin(SceneObject go, float duration, Vector3 baseScale, params Vector3[] scale) =>
        Begin<TweenScaleMulti>(go, duration, baseScale, scale, TweenStyle.Once);
}
