namespace Tervik.SDK.Entities;

/// <summary>
/// What one kind of component knows and does for an entity. The definition has one that designers fill in, and every
/// entity a copy of it.
/// </summary>
public abstract class ComponentData : Asset, ISerializable<JsonObject?>, IMortal
{
    ComponentSettings? settings;

    public ComponentController Owner { get; private set; } = null!;
    public EntityData Data { get; set; } = null!;

    /// <summary>The entity it serves; for the definition's own one the definition's behaviour.</summary>
    public EntityBase Entity { get; set; } = null!;

    /// <summary>What stands for the entity in the scene; null while there is nothing.</summary>
    public EntityView? View { get; private set; }

    public bool IsDestroyed { get; private set; }

    public virtual ComponentSettings Settings
    {
        get => settings!;
        set
        {
            if (settings == value)
                return;
            settings = value;
            OnSettingsChanged();
        }
    }

    /// <summary>Whether it belongs to an entity rather than to a definition.</summary>
    public bool IsInstancedData => Entity != null && Data != null && Entity != Data.SerializedBahaviour;

    /// <summary>Whether every entity gets a copy. Otherwise all of a definition share the one, and it is never updated.</summary>
    public virtual bool InstantiateForEntities => true;

    public string NameShort() => Owner.NameShort;

    protected virtual void OnSettingsChanged() { }

    /// <summary>Called once for a definition's own data.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Called when an entity gets its copy.</summary>
    protected virtual void OnInit() { }

    protected virtual void OnDestroy() { }

    public virtual void UpdateFrame() { }

    /// <param name="delta">Seconds since the last one.</param>
    public virtual void UpdateSecond(float delta) { }

    /// <summary>The entity appears in the scene.</summary>
    public virtual void OnViewEnable(EntityView view)
    {
        View = view;
        foreach (var type in Owner.GetRequiredComponents())
            if (GetComponentInChildren(type, view.Transform, view.ChildNode) == null)
                view.SceneObject.Add(type);
    }

    public virtual void OnViewDisable() => View = null;

    /// <summary>The entity's state was set, perhaps to what it was.</summary>
    public virtual void OnStateChanged(EntityState state) { }

    /// <summary>What to save with the entity; null for nothing.</summary>
    public virtual JsonObject? Serialize() => null;

    public virtual void Deserialize(JsonObject? data) { }

    public void Create(EntityData data, ComponentController owner)
    {
        (Data, Owner) = (data, owner);
        OnCreate();
    }

    public void Init(EntityBase entity)
    {
        Entity = entity;
        Owner.Subscribe(this);
        OnInit();
    }

    public void Destroy()
    {
        if (IsDestroyed)
            return;
        OnDestroy();
        if (Entity != null)
            Owner.Unsubscribe(this);
        IsDestroyed = true;
    }

    void IMortal.DestroyNow() => Destroy();

    public T? GetComponent<T>() where T : class => View.OrNull()?.GetInChildren<T>(withInactive: true);

    /// <summary>The component of a class on an object or below it, the last child first, but for one branch.</summary>
    public static Component? GetComponentInChildren(Type type, Transform at, Transform? exclude)
    {
        if (at == exclude)
            return null;
        if (at.SceneObject.Get(type) is { } own)
            return own;
        for (var i = at.Children.Count - 1; i >= 0; i--)
            if (GetComponentInChildren(type, at.Children[i], exclude) is { } found)
                return found;
        return null;
    }

    internal ComponentData Copy()
    {
        var copy = (ComponentData)Activator.CreateInstance(GetType(), nonPublic: true)!;
        Copier.CopyMembers(this, copy);
        (copy.Owner, copy.settings, copy.Data) = (Owner, settings, Data);
        return copy;
    }
}

/// <summary>Data that knows the classes of its kind.</summary>
public abstract class ComponentData<TComponent, TSettings> : ComponentData
    where TComponent : ComponentController
    where TSettings : ComponentSettings
{
    public new TComponent Owner => (TComponent)base.Owner;
    public new TSettings Settings { get => (TSettings)base.Settings; set => base.Settings = value; }
}
