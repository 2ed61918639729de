namespace Tervik.Town.Land;

/// <summary>
/// Hides a sign while a button, counter or window lies over a part of it, so that half a text never looks out, and while others are nearer to where the
/// player looks: a wood of signs sells nothing.
/// </summary>
public sealed class StepsAside : Component
{
    /// <summary>Seconds until it looks again, though the view rests: buttons come and go.</summary>
    const float Patience = 0.3f;

    const int MostSigns = 3;

    static readonly List<StepsAside> signs = [];

    readonly List<UIHit> hits = new(8);

    [Designer] SceneObject board = null!;
    [Designer] ModelRenderer post = null!;

    Vector2 seenAt;
    double nextLook;

    static StepsAside() => Statics.OnReset(signs.Clear);

    protected override void OnEnable() => signs.Add(this);

    protected override void OnDisable() => signs.Remove(this);

    protected override void OnLateFrame()
    {
        var face = board.Rect!;
        var (low, high) = (Canvas.ToScreen(face, face.Rect.Min), Canvas.ToScreen(face, face.Rect.Max));
        if (low == seenAt && Time.Now < nextLook)
            return;
        (seenAt, nextLook) = (low, Time.Now + Patience);
        board.IsOn = post.IsEnabled = IsNear() && IsFree(low) && IsFree(high) && IsFree(new(low.X, high.Y)) && IsFree(new(high.X, low.Y));
    }

    bool IsNear()
    {
        var eye = GameCamera.PointCamera();
        var own = Vector3.DistanceSquared(Transform.Position, eye);
        var nearer = 0;
        foreach (var other in signs)
            if (Vector3.DistanceSquared(other.Transform.Position, eye) < own)
                nearer++;
        return nearer < MostSigns;
    }

    bool IsFree(Vector2 pixel)
    {
        hits.Clear();
        UIEvents.Raycast(pixel, hits);
        foreach (var hit in hits)
            if (hit.Object.GetInParents<UIMainInterface>() != null || hit.Object.GetInParents<WindowBase>() != null)
                return false;
        return true;
    }
}
