namespace Tervik.Engine.Objects;

/// <summary>
/// Where an object stands, how it is turned and how large it is, relative to its parent. World values are worked out when asked for.
/// </summary>
public class Transform : Component
{
    readonly List<Transform> children = [];
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 world = Matrix4x4.Identity;
    bool isStale = true;

    /// <summary>Called when the world matrix changes for the first time since it was last read.</summary>
    internal Action? Moved { get; set; }

    public Transform? Parent { get; private set; }
    public IReadOnlyList<Transform> Children => children;
    public string Name => SceneObject.Name;

    /// <summary>Grows with every change of the world matrix. Read <see cref="World"/> after seeing a change, or the next one goes unnoticed.</summary>
    public int Version { get; private set; }

    [Designer]
    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            localRotation = value;
            Invalidate();
        }
    }

    [Designer]
    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            Invalidate();
        }
    }

    /// <summary>The local rotation as degrees about x, y and z, applied in the order z, x, y.</summary>
    [Designer]
    public Vector3 LocalAngles
    {
        get => Angles.Of(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    /// <summary>The turn in the world of what <see cref="Scale"/> has scaled, and mirrored where it is negative.</summary>
    public Quaternion Rotation
    {
        get => Parent == null ? localRotation : Quaternion.Normalize(Parent.Rotation * Angles.Mirror(localRotation, Parent.Scale));
        set => LocalRotation = Parent == null ? value : Angles.Mirror(Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value), Parent.Scale);
    }

    /// <summary>The scale in the world, exact while nothing above is both turned and unevenly scaled.</summary>
    public Vector3 Scale => Parent == null ? localScale : Parent.Scale * localScale;

    /// <summary>From local to world.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (isStale)
                Refresh();
            return world;
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    /// <summary>A world point in local terms; the local origin when a scale of zero leaves no way back.</summary>
    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || SiblingIndex == Math.Clamp(value, 0, siblings.Count - 1))
                return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            OnRearranged(hasNewParent: false);
            Parent!.TellChildrenChanged();
        }
    }

    List<Transform>? Siblings => Parent?.children;

    public void ToFront() => SiblingIndex = int.MaxValue;
    public void ToBack() => SiblingIndex = 0;

    public Transform? FindChild(string name) => children.Find(child => child.Name == name);

    public bool IsUnder(Transform ancestor)
    {
        for (var at = this; at != null; at = at.Parent)
            if (at == ancestor)
                return true;
        return false;
    }

    /// <summary>Moves under another parent, or to the roots of the scene. The place in the world stays, or else the local values do.</summary>
    public void SetParent(Transform? parent, bool keepWorldPlace = true) => Move(parent, SceneObject.Scene, keepWorldPlace);

    internal void Move(Transform? parent, Scene? scene, bool keepWorldPlace)
    {
        if (SceneObject.IsDying || parent == Parent && (parent != null || scene == SceneObject.Scene))
            return;
        if (parent != null && parent.IsUnder(this))
            throw new InvalidOperationException($"\"{Name}\" can't move below itself.");
        if (parent is { SceneObject.IsDying: true } || parent == null && scene is { IsClosed: true })
        {
            SceneObject.DestroyNow();
            return;
        }
        var old = Parent;
        Place(parent, scene, keepWorldPlace);
        SceneObject.RefreshActive();
        old?.TellChildrenChanged();
        parent?.TellChildrenChanged();
        SceneObject.Tell(static c => c.OnParentChanged(), withChildren: true);
    }

    /// <summary>Changes the place in the tree and in space; nobody is told.</summary>
    internal void Place(Transform? parent, Scene? scene, bool keepWorldPlace)
    {
        var (position, rotation, scale) = keepWorldPlace ? (Position, Rotation, Scale) : default;
        Parent?.children.Remove(this);
        SceneObject.JoinRoots(parent == null ? scene : null);
        Parent = parent;
        parent?.children.Add(this);
        Invalidate();
        OnRearranged(hasNewParent: true);
        if (!keepWorldPlace)
            return;
        Rotation = rotation;
        LocalScale = Divide(scale, parent?.Scale ?? Vector3.One);
        Position = position;
    }

    /// <summary>Leaves the tree for good.</summary>
    internal void Leave()
    {
        var old = Parent;
        old?.children.Remove(this);
        SceneObject.JoinRoots(null);
        Parent = null;
        OnRearranged(hasNewParent: false);
        old?.TellChildrenChanged();
    }

    internal void TellChildrenChanged()
    {
        if (!SceneObject.IsDying)
            SceneObject.Tell(static c => c.OnChildrenChanged(), withChildren: false);
    }

    /// <summary>What stands on this changed, so every world value on and below it is worked out anew. A stale transform has only stale children.</summary>
    protected internal void Invalidate()
    {
        if (isStale)
            return;
        isStale = true;
        Version++;
        Moved?.Invoke();
        foreach (var child in children)
            child.Invalidate();
    }

    /// <summary>The parent or the place among the siblings changed.</summary>
    internal virtual void OnRearranged(bool hasNewParent) { }

    void Refresh()
    {
        var local = Matrix4x4.CreateFromQuaternion(localRotation);
        var scale = localScale;
        var place = LocalPosition;
        local.M11 *= scale.X; local.M12 *= scale.X; local.M13 *= scale.X;
        local.M21 *= scale.Y; local.M22 *= scale.Y; local.M23 *= scale.Y;
        local.M31 *= scale.Z; local.M32 *= scale.Z; local.M33 *= scale.Z;
        local.Translation = place;
        world = Parent == null ? local : local * Parent.World;
        isStale = false;
    }

    static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? a.X : a.X / b.X, b.Y == 0 ? a.Y : a.Y / b.Y, b.Z == 0 ? a.Z : a.Z / b.Z);
}
