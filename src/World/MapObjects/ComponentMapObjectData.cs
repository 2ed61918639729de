namespace Tervik.SDK.Entities;

/// <summary>Where an entity stands on the map, how much room it takes, and what happens when it is tapped.</summary>
public sealed partial class ComponentMapObjectData : ComponentData<ComponentMapObject, ComponentMapObjectSettings>
{
    /// <summary>Squared; what is nearer counts as the same place.</summary>
    const float SamePlace = 1e-10f;

    [Designer] bool IsUsedTentHeight;
    [Designer] float tentHeight;

    /// <summary>From the entity to its door and to the point before it, as long as it isn't flipped.</summary>
    [Designer] Vector3 entrancePosition;
    [Designer] Vector3 preEntrancePosition;

    bool isFlipped;
    bool isDraggable = true;

    /// <summary>As the designers placed it.</summary>
    bool isFlippedDefault;

    /// <summary>What stands for it on the map while it has a view.</summary>
    public MapObject? mapObject { get; set; }

    /// <summary>Cells along x and z, and the height.</summary>
    [Designer(Min = 0)] public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>A tap brings it into the middle of the screen.</summary>
    [Designer] public bool FocusOnTap { get; set; } = true;

    /// <summary>Visitors can use it too.</summary>
    [Designer] public bool AllowOtherPlayerClicks { get; set; }

    public bool IsDynamic { get; set; }
    public bool UseSafety { get; set; }
    public bool Storeable { get; set; }
    public bool Sellable { get; set; }
    public bool RaiseWhenDrag { get; set; }
    public bool UnclickableByNode { get; set; }

    /// <summary>The size of this one entity, if it differs from the others.</summary>
    public Vector3? CustomMapSize { get; set; }

    /// <summary>The room it takes the way it stands.</summary>
    public Vector3 MapSize
    {
        get => GetSize(true);
        set => CustomMapSize = IsSame(value, Size) ? null : value;
    }

    /// <summary>How large it is while it is being built.</summary>
    public Vector3 WorldSize => Size.SetY(TentHeight);
    public float TentHeight => IsUsedTentHeight ? tentHeight : Size.Y;

    public bool GotEntrance => Settings.SpecifyEntrance;

    public bool IsFlipped
    {
        get => isFlipped;
        set => SetFlipped(value, true);
    }

    public bool IsDraggable
    {
        get => isDraggable;
        set
        {
            isDraggable = value;
            IsDraggableUpdate();
        }
    }

    public Vector3 GetSize(bool _applyFlip) => (CustomMapSize ?? Size).FlipXZ(_applyFlip && isFlipped);

    public bool IsEntrancePosUsed() => GotEntrance;

    public Vector3 EntrancePosition() => EntrancePosition(Entity.ViewObjectPosition, entrancePosition, isFlipped);

    public Vector3 PreEntrancePosition() => EntrancePosition(Entity.ViewObjectPosition, preEntrancePosition, isFlipped);

    public static Vector3 EntrancePosition(Vector3 _position, Vector3 _entrancePosition, bool _isFlipped) =>
        _position + _entrancePosition.FlipXZ(_isFlipped);

    public void IsFlippedUpdate() => SetFlipped(isFlipped, true);

    public void SetFlipped(bool _isFlipped, bool _applyToMap)
    {
        isFlipped = _isFlipped;
        mapObject.OrNull()?.SetFlipped(_isFlipped, _applyToMap);
    }

    public void Pump() => mapObject.OrNull()?.Pump();

    public void StartSquash() => mapObject.OrNull()?.StartSquash();

    public void StartSquash(SceneObject obj) => mapObject.OrNull()?.StartSquash(obj);

    public void StopSquash() => mapObject.OrNull()?.StopSquash();

    public void StopSquash(SceneObject obj) => mapObject.OrNull()?.StopSquash(obj);

    /// <summary>A random point on the edge of what it covers, or some way outside.</summary>
    /// <param name="_forceFront">Only on the two sides that the player sees.</param>
    public Vector3 RandomBorderPosition(bool _forceFront, float _offset)
    {
        var side = _forceFront || Chance.Range(0f, 1f) > 0.5f ? 0.5f : -0.5f;
        var along = Chance.Range(0f, 1f) - 0.5f;
        var size = MapSize + new Vector3(2 * _offset);
        var place = Chance.Range(0f, 1f) >= 0.5f ? new Vector3(side, 0, along) : new(along, 0, side);
        return Entity.ViewObjectPosition + size * place;
    }

    public Vector3 RandomInsidePosition() => Entity.ViewObjectPosition + MapSize.RandomXZ(-0.5f, 0.5f);

    public override void OnViewEnable(EntityView view)
    {
        base.OnViewEnable(view);
        mapObject = GetComponent<MapObject>()!;
        mapObject.data = this;
        mapObject.Init();
        IsDraggableUpdate();
        IsClickableUpdate();
        IsFlippedUpdate();
    }

    protected override void OnInit()
    {
        (IsDynamic, UseSafety, Storeable, Sellable) = (Settings.IsDynamic, Settings.UseSafety, Settings.Storeable, Settings.Sellable);
        (RaiseWhenDrag, UnclickableByNode, isDraggable) = (Settings.RaiseWhenDrag, Settings.UnclickableByNode, Settings.Draggable);
        CountVotes();
        if (Entity.IsDefault)
            isFlipped = isFlippedDefault = PlayerEntities.GetOriginalFlipped(Entity.ID);
    }

    protected override void OnSettingsChanged()
    {
        OnInit();
        if (View.IsAlive())
            OnViewEnable(View);
    }

    void IsDraggableUpdate() => mapObject.OrNull()?.Draggable = isDraggable;

    static bool IsSame(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < SamePlace;
}
