namespace Tervik.SDK.Behaviours;

/// <summary>Lets an object pop up whenever it appears.</summary>
public class PopOnEnable : Component
{
    const float PopDuration = 0.3f;

    static readonly Vector2[] popSizes = [new(0.2f, 0.2f), new(1.1f, 0.8f), new(0.95f, 1.1f), new(1, 1)];

    /// <summary>What pops; the own object when not given.</summary>
    [Designer] public Transform? TransformTarget { get; set; }

    protected override void OnEnable() => DoScaling(TransformTarget ??= Transform);

    public static TweenScaleMulti? DoScaling(Transform? target) => DoScaling(target, PopDuration, popSizes);

    /// <summary>Runs an object through sizes across and up. Where it has a picture that faces the camera, that is what changes.</summary>
    public static TweenScaleMulti? DoScaling(Transform? target, float time, Vector2[]? sizes)
    {
        if (!target.IsAlive() || sizes == null)
            return null;
        var billboard = target.SceneObject.GetInChildren<Billboard>(withInactive: true);
        var scaled = billboard?.Transform ?? target;
        var baseScale = billboard == null ? Vector3.One : SizeOf(scaled).Abs();
        var keys = sizes.Select(size => new Vector3(size.X, size.Y, billboard == null ? size.X : 1)).ToArray();
        if (keys.Length > 0)
            scaled.LocalScale = baseScale * keys[0] * scaled.LocalScale.Sign();
        return TweenScaleMulti.Begin(scaled.SceneObject, time, baseScale, keys);
    }

    /// <summary>What disappeared in the middle of a pop still has the size in which that was to end.</summary>
    static Vector3 SizeOf(Transform scaled) =>
        scaled.SceneObject.Get<TweenScaleMulti>() is { IsEnabled: true, Stages: [.., var last] } ? last : scaled.LocalScale;
}
