namespace Tervik.SDK.World;

// What moves about or stands beyond the map is found by its collider. Everything else may have some that designers gave it.
partial class MapObject
{
    BoxCollider[]? colliders;
    BoxCollider? collider;

    /// <summary>The collider of something that moves about.</summary>
    public BoxCollider? Collider
    {
        get
        {
            if (!collider.IsAlive())
                SetCollider();
            return collider;
        }
    }

    /// <summary>Designers may build there, as by the sea. It has no cells.</summary>
    bool IsBeyondMap => Map.Instance.IsAlive() && !Map.IsWithinMapBorders(this);

    public void InitColliders()
    {
        if (IsClickable)
            SetCollider();
        else
            foreach (var box in SceneObject.GetAll<BoxCollider>())
                box.IsEnabled = false;
    }

    public void RequestColliders()
    {
        if (colliders == null)
            SetCollider();
    }

    public void SetCollider()
    {
        if ((IsDynamic || IsBeyondMap && Get<BoxCollider>() == null) && !collider.IsAlive())
        {
            collider = SceneObject.Add<BoxCollider>();
            FitCollider();
        }
        colliders = [.. SceneObject.GetAll<BoxCollider>()];
        SwitchColliders();
        ApplyToMap();
        OnInit?.Invoke(this);
    }

    /// <summary>To be called when the size has changed.</summary>
    public void ResetCollider()
    {
        if (collider.IsAlive())
            FitCollider();
        ApplyToMap();
    }

    void SwitchColliders()
    {
        foreach (var box in colliders!)
            box.IsEnabled = IsClickable;
    }

    /// <summary>A picture that turns to the camera is as wide as its footprint is from corner to corner.</summary>
    void FitCollider()
    {
        var size = Size;
        if (Is2DRoot && ScalingRoot == Transform)
        {
            var diagonal = new Vector2(size.X, size.Z).Length() / size.X;
            (collider!.Center, collider.Size) = (Vector3.UnitY * (size.Y / 2), size * diagonal);
            return;
        }
        var box = BoundingBoxCeiledFor(Vector3.Zero, size);
        (collider!.Center, collider.Size) = (box.Center, box.Size);
    }
}
