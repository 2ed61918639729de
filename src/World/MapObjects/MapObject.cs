/*
 * Keeps an entity's view, its place on the map and its colliders in step. The first Init() binds
 * the view, measures the footprint and sets up the colliders; later calls only restore the scale
 * and put the object back on the map, from which OnDisable() took it. Sizes come from data, so
 * data has to be set before Init(). Taps are passed on to data, and drags to the map.
 */
namespace Tervik.SDK.World;

/// <summary>Stands for an entity on the map: takes its cells, its taps and its drags.</summary>
public partial class MapObject : Component, IMapObjectDraggable, IMapObjectSafety, ISizeDefine
{
    /// <summary>How far a collider reaches into the ground.</summary>
    public const float ColliderSinkHeight = Map.ColliderSinkHeight;

    bool _isClickable = true;
    bool isFlipped;
    bool isInitialized;

    /// <summary>
    /// The events are static and would keep their subscribers over a reset, so both are emptied
    /// there.
    /// </summary>
    static MapObject() => Statics.OnReset(() => (OnInit, OnRemove) = (null, null));

    /// <summary>An object's colliders are set up.</summary>
    public static event Action<MapObject>? OnInit;
    public static event Action<MapObject>? OnRemove;

    public event Action<MapObject, bool>? OnIsClickableChanged;

    /// <summary>What the entity knows about its place.</summary>
    public ComponentMapObjectData data { get; set; } = null!;

    public EntityView View { get; private set; } = null!;

    /// <summary>Whole cells along x and z, and the height.</summary>
    public Vector3 MapSize { get; set; }

    public Vector3 Size => data?.GetSize(true) ?? Vector3.Zero;
    public bool Draggable { get; set; } = true;
    public bool UnclickableByNode => data.UnclickableByNode;
    public bool IsDynamic => data.IsDynamic;
    public bool UseSafety => data?.UseSafety ?? false;
    public bool Storeable => data?.Storeable ?? false;

    public bool IsFlipable => !IsDynamic;

    public bool IsFlipped { get => isFlipped; set => SetFlipped(value, true); }

    public bool IsClickable
    {
        get => _isClickable;
        set
        {
            // The new value is stored first, then one of three cases follows. Existing colliders
            // are switched, an initialized object without colliders gets its collider set, and
            // before Init() the value is only remembered, without raising the event.
            if (_isClickable == value)
                return;
            _isClickable = value;
            if (colliders != null)
                SwitchColliders();
            else if (isInitialized)
                SetCollider();
            else
                return;
            OnIsClickableChanged?.Invoke(this, value);
        }
    }

    public Bounds BoundingBox => BoundingBoxCeiledFor(Transform.Position);
    public Bounds BoundingBoxCeiled => BoundingBoxCeiledFor(Transform.Position);

    public Bounds BoundingBoxCeiledFor(Vector3 _position) => BoundingBoxCeiledFor(_position, Size);

    public static Bounds BoundingBoxCeiledFor(Vector3 _position, Vector3 _size) => Map.GetBoundingBox(_position, _size, false);

    public Vector3 GetSize(bool _applyFlip) => data.GetSize(_applyFlip);

    public IReadOnlyList<INodeChecker> GetNodeCheckers() => data.Settings.GetNodeCheckers();

    public virtual void OnTap() => data?.OnObjectSelect();

    public virtual void OnTapCharged() => Map.Instance.StartDrag(this);

    public void StartDrag(Action? _onDragConfirm, Action? _onDragCancel) => Map.Instance.StartDrag(this, _onDragConfirm, _onDragCancel);

    public void ApplyToMap() => Map.Instance.OrNull()?.ObjectPut(this, 0);

    public void RemoveFromMap() => Map.Instance.OrNull()?.ObjectRemove(this);

    /// <summary>To be called each time the entity appears.</summary>
    public void Init()
    {
        // OnEntityDestroy is subscribed in the first call only, so an entity that appears again
        // does not get a second handler.
        if (isInitialized)
        {
            ResetScale();
            ApplyToMap();
        }
        else
        {
            isInitialized = true;
            View = data.View!;
            data.Entity.OnThisEntityDestroy += OnEntityDestroy;
            MapSize = Size.CeilXZ();
            // The factor is 1 up to a mean side of 3 cells and shrinks beyond it. For 4 x 8 cells
            // the mean is 6, which gives 3 / 6 = 0.5; for 2 x 2 it would be 1.5 and is cut to 1.
            animationKoef = MathF.Min(1, 3 / ((MapSize.X + MapSize.Z) / 2));
            InitColliders();
        }
        PlayAppearance();
    }

    /// <summary>Mirrors it, so that its length and width change places.</summary>
    public void SetFlipped(bool _isFlipped, bool _applyToMap)
    {
        if (isFlipped == _isFlipped)
            return;
        isFlipped = _isFlipped;
        // The data has to learn of the flip before MapSize is computed below, because Size asks it
        // for the flipped size.
        data?.SetFlipped(_isFlipped, _applyToMap);
        // A 2D root is mirrored by the sign of its x scale. It starts from baseScale and not from
        // the current scale, so repeated flips cannot add up.
        if (Is2DRoot)
            ScalingRoot!.LocalScale = baseScale.SetX(_isFlipped ? -baseScale.X : baseScale.X);
        else
            ScalingRoot!.FlipXZ();
        if (data != null)
            MapSize = Size.CeilXZ();
        if (!_applyToMap)
            return;
        // An object in the player's hand has its drag started anew instead of being put on the
        // map.
        if (Map.DraggedObject == this)
            Map.Instance.StartDrag(this);
        else if (isInitialized)
            ApplyToMap();
    }

    protected override void OnWake()
    {
        SceneObject.Layer = LayersManager.clickableLayer;
        FindScalingRoot();
    }

    protected override void OnDisable()
    {
        ResetScale();
        EndDragLook();
        RemoveFromMap();
        // Raised last, so listeners find the object already off the map.
        OnRemove?.Invoke(this);
    }

    /// <summary>Without its entity the view may stay in the scene, but nobody can use it any more.</summary>
    void OnEntityDestroy(bool isClearing)
    {
        // When everything is being cleared, the view and its colliders are left alone here.
        if (isClearing)
            return;
        foreach (var box in colliders ?? [])
            box.Destroy();
        Destroy();
    }
}
