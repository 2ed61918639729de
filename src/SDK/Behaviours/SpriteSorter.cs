namespace Tervik.SDK.Behaviours;

/// <summary>Has the sprites below it drawn from the farthest to the nearest, whatever their own order.</summary>
public sealed class SpriteSorter : Component
{
    const float StepsPerUnit = 1000;

    SpriteRenderer[] sprites = [];

    /// <summary>The order of something by how much nearer to the player it is than a pivot.</summary>
    public static int OrderOf(Transform thing, Transform pivot) =>
        Camera.Main is { } camera ? (int)MathF.Round(-StepsPerUnit * Vector3.Dot(camera.Transform.Forward, thing.Position - pivot.Position)) : 0;

    protected override void OnEnable() => Collect();

    protected override void OnChildrenChanged() => Collect();

    protected override void OnLateFrame()
    {
        foreach (var sprite in sprites)
            sprite.SortingOrder = OrderOf(sprite.Transform, Transform);
    }

    void Collect() => sprites = [.. SceneObject.GetAllInChildren<SpriteRenderer>(withInactive: true)];
}
