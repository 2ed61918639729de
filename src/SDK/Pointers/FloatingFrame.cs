namespace Tervik.SDK.Pointers;

/// <summary>A frame around its target, perhaps with an arrow and a hand.</summary>
public sealed class FloatingFrame : FloatingElement
{
    /// <summary>How much larger than the frame the shape is along which it sparkles.</summary>
    const float SparkleMargin = 40;

    [Designer] RectTransform sizeTransform = null!;
    [Designer] ParticleSystem? part;
    [Designer] RectTransform? arrowRotation;
    [Designer] RectTransform? hand;

    /// <summary>Room around the target: left, bottom, right, top.</summary>
    public Vector4 Padding { get; set; }

    public void SetMode(bool arrowActive, bool handActive)
    {
        arrowRotation?.SceneObject.SetActive(arrowActive);
        hand?.SceneObject.SetActive(handActive);
    }

    /// <summary>Sets the arrow to the middle of an edge: at 0 the upper, at 90 the left.</summary>
    public void SetRotation(float angle)
    {
        if (arrowRotation == null)
            return;
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        arrowRotation.AnchorMin = arrowRotation.AnchorMax = new(0.5f - 0.5f * sin, 0.5f + 0.5f * cos);
        arrowRotation.LocalAngles = new(0, 0, angle);
    }

    protected override void OnUpdate(in TargetElement left, in TargetElement right, float mix)
    {
        var (place, size) = BoundsOf(left);
        if (left.Target != right.Target)
        {
            var (nextPlace, nextSize) = BoundsOf(right);
            var share = left.Tweener.At(mix);
            (place, size) = (Vector2.Lerp(place, nextPlace, share), Vector2.Lerp(size, nextSize, share));
        }
        Transform.LocalPosition = new(place + new Vector2(Padding.Z - Padding.X, Padding.W - Padding.Y) / 2, 0);
        sizeTransform.SizeDelta = size + new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        if (part != null)
            part.Area = new(sizeTransform.SizeDelta + new Vector2(SparkleMargin), 0);
    }

    (Vector2 Place, Vector2 Size) BoundsOf(in TargetElement stop)
    {
        if (stop.Target is RectTransform rect)
            return (PositionOf(stop), rect.Size * SizeHere(rect));
        if (stop.Target.Get<BoxCollider>() is { } box)
            return BoundsOf(box.Center, box.Size, stop.Target.World);
        if (stop.Target.Get<ISizeDefine>() is { } sized)
            return BoundsOf(stop.Target.Position + new Vector3(0, sized.Size.Y / 2, 0), sized.Size, Matrix4x4.Identity);
        return (PositionOf(stop), Vector2.Zero);
    }

    /// <summary>What the player sees of a box.</summary>
    (Vector2 Place, Vector2 Size) BoundsOf(Vector3 center, Vector3 size, in Matrix4x4 toWorld)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 8; corner++)
        {
            var way = new Vector3((corner & 1) - 0.5f, (corner >> 1 & 1) - 0.5f, (corner >> 2) - 0.5f);
            var seen = PositionOf(Vector3.Transform(center + size * way, toWorld));
            (min, max) = (Vector2.Min(min, seen), Vector2.Max(max, seen));
        }
        return ((min + max) / 2, max - min);
    }

    /// <summary>How large a unit of another element is here; less than 1 while its window pops up.</summary>
    Vector2 SizeHere(RectTransform other)
    {
        var (there, here) = (other.Scale, Space.Scale);
        return new(there.X / here.X, there.Y / here.Y);
    }
}
