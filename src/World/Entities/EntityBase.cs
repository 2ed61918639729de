namespace Tervik.SDK.Entities;

/// <summary>
/// One thing in a player's town: a building, a field, an animal. It is a copy of its definition's behaviour, has its own
/// copies of the definition's components, and may have a view in the scene.
/// </summary>
public partial class EntityBase : Asset, IMortal, ISerializable<JsonObject?>, IPositionDefine, IObjectGetter, ISizeDefine, IGotID
{
    readonly List<ComponentData> componentData = [];
    EntityData _mEntityData = null!;
    EntityData? entityDataOverride;
    EntityState m_currentEntityState;
    bool isTemporary;

    static EntityBase() => Statics.OnReset(() =>
    {
        (OnEntityCreate, OnEntityDestroy, OnEntityVisibility) = (null, null, null);
        (OnVisibilityConfirm, OnEntityDataChanged, OnTemporaryFlagChanged) = (null, null, null);
    });

    public static event Action<EntityBase>? OnEntityCreate;

    /// <summary>Whether the town is being cleared comes along.</summary>
    public static event Action<EntityBase, bool>? OnEntityDestroy;

    /// <summary>Raised before the change, with the definition before and after it.</summary>
    public static event Action<EntityBase, EntityData, EntityData>? OnEntityDataChanged;

    public static event Action<EntityBase, bool>? OnTemporaryFlagChanged;

    /// <inheritdoc cref="OnEntityDestroy"/>
    public event Action<bool>? OnThisEntityDestroy;

    public event Action<EntityBase, EntityState>? OnStateChangedEvent;

    /// <summary>What a definition lacks before there can be such entities.</summary>
    public virtual IEnumerable<string> FindMistakes(EntityData definition) => [];

    /// <summary>See <see cref="EntityID"/>. 0 until the town has given one.</summary>
    public ushort ID { get; set; }

    int IGotID.ID => ID;

    /// <summary>Whether designers placed it, so that every town begins with it.</summary>
    public bool IsDefault => EntityID.GetDefault(ID);

    public ushort IDLocal => EntityID.GetID(ID);

    /// <summary>What designers placed it with; null for everything else.</summary>
    public PlayerEntities.EntityDefaultCache? Defaults { get; set; }

    /// <summary>The town it belongs to.</summary>
    public PlayerEntities Controller { get; private set; } = null!;

    public Player Player => Controller.Player;

    public bool IsDestroyed { get; private set; }

    /// <summary>The name of its definition.</summary>
    public string name { get => EntityData.Name; set => Id = value; }

    /// <summary>The definition by which it goes now. A construction site, for example, goes by another than its own.</summary>
    public EntityData EntityData
    {
        get => entityDataOverride ?? _mEntityData;
        set
        {
            var stored = value == _mEntityData ? null : value;
            if (stored == entityDataOverride)
                return;
            OnEntityDataChanged?.Invoke(this, EntityData, stored ?? _mEntityData);
            entityDataOverride = stored;
        }
    }

    /// <summary>The definition from which it was made.</summary>
    public EntityData EntityDataActual => _mEntityData;

    /// <summary>Whether it is left out of the saved game.</summary>
    public bool IsTemporary
    {
        get => isTemporary;
        set
        {
            if (isTemporary == value)
                return;
            isTemporary = value;
            OnTemporaryFlagChanged?.Invoke(this, value);
        }
    }

    /// <summary>What a new one is doing.</summary>
    [Designer] public EntityState FirstState { get; protected set; }

    public EntityState CurrentEntityState { get => m_currentEntityState; set => StateChange(value); }

    /// <summary>A new entity in the town of a player, or in the one that is shown.</summary>
    public static EntityBase? Create(EntityData? data, Vector3 position, ushort? id = null, PlayerEntities? controller = null)
    {
        if (data == null)
            return null;
        controller ??= PlayerEntities.Active;
        var entity = (EntityBase)Activator.CreateInstance(data.SerializedBahaviour.GetType(), nonPublic: true)!;
        Copier.CopyMembers(data.SerializedBahaviour, entity);
        (entity._mEntityData, entity.ID, entity.viewObjectPosition) = (data, id ?? 0, controller.ToLocalDirection(position));
        entity.m_currentEntityState = entity.FirstState;
        foreach (var component in data.dataList)
            entity.componentData.Add(component.InstantiateForEntities ? component.Owner.MakeData(component, entity) : component);
        entity.Controller = controller;
        controller.AddEntity(entity);
        PlayerEntities.GetSerializedInfo(entity.ID)?.ApplyTo(entity);
        entity.Init();
        controller.RegisterStart(entity);
        OnEntityCreate?.Invoke(entity);
        return entity;
    }

    /// <summary>Called when it has its components and its place in the town.</summary>
    protected virtual void Init() { }

    /// <summary>Called a frame later, when everything that was made with it is there.</summary>
    public virtual void Start() { }

    /// <summary>Called when its construction is finished.</summary>
    public virtual void OnBuild() { }

    public List<ComponentData> GetData() => componentData;

    public ComponentData? GetData(Type type) => componentData.Find(type.IsInstanceOfType);

    public T? GetData<T>() where T : class
    {
        foreach (var data in componentData)
            if (data is T found)
                return found;
        return null;
    }

    public T? GetSettings<T>() where T : class
    {
        foreach (var data in componentData)
            if (data.Settings is T found)
                return found;
        return null;
    }

    /// <summary>Sets the state. Everybody is told even when it stays the same.</summary>
    public void StateChange(EntityState newState)
    {
        var state = OnStateChanged(newState);
        foreach (var data in componentData)
            data.OnStateChanged(state);
        var previous = m_currentEntityState;
        m_currentEntityState = state;
        OnAfterStateChanged(previous, state);
        OnStateChangedEvent?.Invoke(this, state);
    }

    public void StateChange(ComponentData sender, EntityState newState) => StateChange(newState);

    public void StateReset(ComponentData sender) => StateChange(EntityState.NONE);

    /// <summary>May put another state in the place of the one that was asked for.</summary>
    protected virtual EntityState OnStateChanged(EntityState newState) => newState;

    protected virtual void OnAfterStateChanged(EntityState previous, EntityState newState) { }

    /// <param name="isClearing">Whether the whole town goes, so that nobody needs to remember this one.</param>
    /// <param name="removeViewObject">Whether the view goes too. Otherwise it stays in the scene on its own.</param>
    public virtual void Destroy(bool isClearing, bool removeViewObject)
    {
        if (IsDestroyed)
            return;
        Controller.RemoveEntity(this, isClearing);
        OnThisEntityDestroy?.Invoke(isClearing);
        OnEntityDestroy?.Invoke(this, isClearing);
        if (removeViewObject)
            ViewObjectDestroy();
        else
            ViewObjectRelease();
        foreach (var data in componentData)
            if (data.Entity == this)
                data.Destroy();
        IsDestroyed = true;
    }

    void IMortal.DestroyNow() => Destroy(isClearing: false, removeViewObject: true);

    public override string ToString() => $"{EntityData.Name} - {ID}";
}
