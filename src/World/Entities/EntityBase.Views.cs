namespace Tervik.SDK.Entities;

partial class EntityBase
{
    Vector3 viewObjectPosition;
    EntityBase? parent;
    ISizeDefine? viewSizeDefineComponent;

    /// <summary>Asked before any view is made; the first "no" keeps the entity out of sight.</summary>
    public static event Func<EntityBase, bool>? OnVisibilityConfirm;

    /// <summary>A view was made, or is about to go.</summary>
    public static event Action<EntityView, bool>? OnEntityVisibility;

    /// <summary>The same for this entity alone, asked after the others.</summary>
    public event Func<EntityBase, bool>? OnThisVisibilityConfirm;

    /// <inheritdoc cref="OnEntityVisibility"/>
    public event Action<EntityView, bool>? OnThisEntityVisibility;

    public event Action? OnGameObjectChanged;

    public EntityView? ViewObject { get; private set; }

    /// <summary>Whether the view is being made right now.</summary>
    public bool IsInitializing { get; private set; }

    public Transform? ViewObjectTransform => ViewObject.OrNull()?.Transform;
    public SceneObject? ViewGameObject => ViewObject.OrNull()?.SceneObject;
    public BubbleNode? BubbleNode => ViewObject.OrNull()?.BubbleNode;

    /// <summary>Where it stands, relative to its town or the entity that carries it. Kept while there is no view.</summary>
    public Vector3 ViewObjectPosition
    {
        get => ViewObjectTransform?.LocalPosition ?? viewObjectPosition;
        set
        {
            viewObjectPosition = value;
            ViewObjectTransform?.LocalPosition = value;
        }
    }

    /// <summary>Where it stands in the world. Can be set only while there is a view.</summary>
    public Vector3 ViewObjectWorldPosition
    {
        get => ViewObjectTransform?.Position ?? viewObjectPosition;
        set
        {
            if (ViewObjectTransform is not { } view)
                return;
            view.Position = value;
            viewObjectPosition = view.LocalPosition;
        }
    }

    Vector3 IPositionDefine.Position => ViewObjectWorldPosition;

    /// <summary>The entity that carries the view of this one.</summary>
    public EntityBase? Parent
    {
        get => parent;
        set
        {
            parent = value;
            ViewObjectUpdateParent();
        }
    }

    public Vector3 Size
    {
        get
        {
            if (ViewObject.OrNull() is not { } view)
                return EntityData.Size;
            viewSizeDefineComponent ??= view.Get<ISizeDefine>();
            return viewSizeDefineComponent?.Size ?? Vector3.Zero;
        }
    }

    public SceneObject? GetGameObject() => ViewGameObject;

    public T? GetViewComponent<T>() where T : class => ViewGameObject?.Get<T>();

    public T? GetViewComponentInChildren<T>() where T : class => ViewGameObject?.GetInChildren<T>(withInactive: true);

    public List<T>? GetViewComponentsInChildren<T>() where T : class => ViewGameObject?.GetAllInChildren<T>(withInactive: true);

    public EntityView? ViewObjectCreate(Vector3 position)
    {
        ViewObjectPosition = position;
        return ViewObjectCreate();
    }

    public EntityView? ViewObjectCreate() => ViewObjectCreate(EntityData);

    /// <summary>The view, made by a definition when there is none; null when something is against it.</summary>
    public EntityView? ViewObjectCreate(EntityData? definition) =>
        ViewObject.OrNull() ?? ViewObjectCreate(definition, ViewObjectCreateBase(definition));

    /// <summary>The first half: the scene object in its place.</summary>
    public EntityView? ViewObjectCreateBase(EntityData? definition)
    {
        if (ViewObject.IsAlive())
            return ViewObject;
        // There is one map for all towns, and the own things outlive a visit.
        if (IsDestroyed || Player.IsCurrent() && Player != Player.Active || !MayBeSeen(OnVisibilityConfirm) || !MayBeSeen(OnThisVisibilityConfirm))
            return null;
        if (definition == null)
        {
            Log.Error("EntityData is null! Cannot create object");
            return null;
        }
        IsInitializing = true;
        if (ViewObjectInstantiate(definition) is not { } made)
            return null;
        made.Name = definition.Name;
        var view = ViewObject = made.GetOrAdd<EntityView>();
        view.Entity = this;
        for (var i = view.ViewInterfaces.Length - 1; i >= 0; i--)
            (view.ViewInterfaces[i] as IEarlyEntityView)?.InitEarly(this, definition);
        ViewObjectUpdateParent();
        made.IsOn = true;
        IsInitializing = false;
        return view;
    }

    /// <summary>The second half: components and view parts get to know each other.</summary>
    public EntityView? ViewObjectCreate(EntityData? definition, EntityView? view)
    {
        IsInitializing = view != null;
        if (view == null)
            return null;
        foreach (var data in componentData)
            data.OnViewEnable(view);
        foreach (var part in view.ViewInterfaces)
            part.Init(this, definition!);
        OnViewEnable();
        StateChange(CurrentEntityState);
        if (ViewObject.IsAlive())
            TellVisibility(ViewObject, true);
        IsInitializing = false;
        return ViewObject.OrNull();
    }

    /// <summary>Hangs the view below that of the parent, which appears for it, or directly in the town.</summary>
    public void ViewObjectUpdateParent()
    {
        if (ViewObjectTransform is not { } view)
            return;
        if (parent == null)
        {
            view.SetParent(Controller.Transform, keepWorldPlace: false);
            return;
        }
        var isNew = !parent.ViewObject.IsAlive();
        if (parent.ViewObjectCreateBase(parent.EntityData) is not { } carrier)
            return;
        view.SetParent(carrier.ChildNode, keepWorldPlace: false);
        if (isNew)
            parent.ViewObjectCreate(parent.EntityData, carrier);
    }

    /// <summary>Removes the view. The entity remembers where it stood.</summary>
    public void ViewObjectDestroy()
    {
        if (!ViewObject.IsAlive())
        {
            ViewObject = null;
            return;
        }
        // Whoever stands on it would learn nothing of its end.
        foreach (var carried in ViewObject.SceneObject.GetAllInChildren<EntityView>(withInactive: true))
            if (carried != ViewObject)
                carried.Entity?.ViewObjectDestroy();
        viewObjectPosition = parent == null ? Controller.Transform.ToLocal(ViewObject.Transform.Position) : ViewObject.Transform.LocalPosition;
        TellVisibility(ViewObject, false);
        try
        {
            foreach (var data in componentData)
                data.OnViewDisable();
            OnViewDisable();
        }
        catch (Exception error)
        {
            Log.Error($"{error.Message}\n{error.StackTrace}");
        }
        if (ViewObject.IsAlive())
            ViewObjectDestructor();
        (ViewObject, viewSizeDefineComponent) = (null, null);
    }

    /// <summary>A copy of the definition's template, switched off.</summary>
    protected virtual SceneObject? ViewObjectInstantiate(EntityData definition)
    {
        if (definition.prefab?.Root is not { } template)
            return null;
        var made = template.CopyAsleep(Controller.Transform);
        made.Transform.LocalPosition = viewObjectPosition;
        made.Transform.LocalRotation = Quaternion.Identity;
        return made;
    }

    protected virtual void ViewObjectDestructor() => ViewObject!.SceneObject.DestroyNow();

    protected virtual void OnViewEnable() { }

    protected virtual void OnViewDisable() { }

    /// <summary>Leaves the view in the scene on its own, so that the entity can have another.</summary>
    protected void ViewObjectAbandon()
    {
        viewObjectPosition = ViewObjectPosition;
        ViewObjectRelease();
        (ViewObject, viewSizeDefineComponent) = (null, null);
    }

    void ViewObjectRelease()
    {
        if (ViewObject.OrNull() is not { } view)
            return;
        foreach (var data in componentData)
            data.OnViewDisable();
        view.Entity = null;
    }

    bool MayBeSeen(Func<EntityBase, bool>? confirm)
    {
        foreach (var ask in Delegate.EnumerateInvocationList(confirm))
            if (!ask(this))
                return false;
        return true;
    }

    void TellVisibility(EntityView view, bool isShown)
    {
        OnThisEntityVisibility?.Invoke(view, isShown);
        OnGameObjectChanged?.Invoke();
        OnEntityVisibility?.Invoke(view, isShown);
    }
}
