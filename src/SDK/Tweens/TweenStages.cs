namespace Tervik.SDK.Tweens;

/// <summary>Scales its object through several sizes. A mirrored object stays mirrored.</summary>
public abstract class TweenStages : Tween
{
    [Designer] public Vector3[] Stages { get; set; } = [Vector3.One];

    public Vector3 value { get => Transform.LocalScale; set => Transform.LocalScale = value; }

    protected override void OnUpdate(float factor, bool isFinished) => value = Stages.Lerp(factor) * value.Sign();

    /// <summary>Plays the tween on an object from its start; without a duration it shows the end at once.</summary>
    protected static T? Begin<T>(SceneObject go, float duration, Vector3 baseScale, Vector3[] scale, TweenStyle style) where T : TweenStages, new()
    {
        if (scale.Length == 0)
            return null;
        var tween = Begin<T>(go, duration);
        (tween.Style, tween.Stages) = (style, [.. scale.Select(stage => stage * baseScale.Abs())]);
        if (duration > 0)
            return tween;
        tween.Sample(1, isFinished: true);
        tween.IsEnabled = false;
        return tween;
    }
}
