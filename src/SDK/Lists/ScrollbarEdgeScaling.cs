namespace Tervik.SDK.Lists;

/// <summary>Shrinks its object as it nears the left or right edge of a scroll view.</summary>
public sealed class ScrollbarEdgeScaling : Component
{
    /// <summary>The nearest one above if none is set.</summary>
    [Designer] public ScrollView? Owner { get; set; }

    /// <summary>The distances from the edge at which the object has vanished and at which it begins to shrink.</summary>
    [Designer] public Vector2 Edge { get; set; } = new(0, 10);

    /// <summary>How much of the shrinking each axis takes part in.</summary>
    [Designer] public Vector2 ScalingAxes { get; set; } = Vector2.One;

    /// <summary>The scale far from the edges; that of the object if x is 0.</summary>
    [Designer] public Vector3 initScale { get; set; }

    protected override void OnWake()
    {
        Owner ??= GetInParents<ScrollView>(withInactive: true);
        if (initScale.X <= 0)
            initScale = Transform.LocalScale;
    }

    protected override void OnEnable()
    {
        if (Owner == null)
            return;
        Owner.Moved += OnMoved;
        OnMoved(Vector2.Zero);
    }

    protected override void OnDisable()
    {
        if (Owner != null)
            Owner.Moved -= OnMoved;
    }

    void OnMoved(Vector2 _)
    {
        var view = Owner!.View.Rect;
        var distance = view.Width / 2 - MathF.Abs(Owner.View.ToLocal(Transform.Position).X - view.Center.X);
        var shrinking = distance < Edge.Y ? MathF.Min(1, (Edge.Y - distance) / (Edge.Y - Edge.X)) : 0;
        var scale = Vector2.One - Vector2.Clamp(shrinking * ScalingAxes, Vector2.Zero, Vector2.One);
        Transform.LocalScale = new(initScale.X * scale.X, initScale.Y * scale.Y, 1);
    }
}
