namespace Tervik.Engine.Objects;

/// <summary>
/// A named node of a scene's tree that carries components. An object in no scene (a template) is never active.
/// </summary>
public sealed class SceneObject : IMortal
{
    readonly List<Component> components = [];
    Scene? scene;
    bool isOn = true;
    bool isDying;

    /// <summary>A new object, active, in the active scene or under a parent.</summary>
    public SceneObject(string name = "", Transform? parent = null) : this(name, parent, new Transform(), Scenes.Active) { }

    SceneObject(string name, Transform? parent, Transform transform, Scene? scene)
    {
        Name = name;
        Transform = transform;
        transform.SceneObject = this;
        components.Add(transform);
        if (parent != null)
            transform.SetParent(parent, keepWorldPlace: false);
        else if (scene != null)
            MoveTo(scene);
    }

    /// <summary>A new object with a rectangle, for the interface.</summary>
    public static SceneObject NewRect(string name, Transform? parent = null) => new(name, parent, new RectTransform(), Scenes.Active);

    /// <summary>An object outside every scene: the root or a branch of a template. Nothing on it comes to life.</summary>
    public static SceneObject NewTemplate(string name, bool isRect, Transform? parent = null) =>
        new(name, parent, isRect ? new RectTransform() : new Transform(), null);

    public string Name { get; set; }
    public int Layer { get; set; }
    public Transform Transform { get; }
    public RectTransform? Rect => Transform as RectTransform;
    public IReadOnlyList<Component> Components => components;
    public bool IsDestroyed { get; private set; }

    public Scene? Scene => Transform.Parent is { } parent ? parent.SceneObject.Scene : scene;

    /// <summary>The object's own switch; it is active only while everything above it is on too.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            RefreshActive();
            Transform.Parent?.SceneObject.Tell(static c => c.OnChildrenChanged(), withChildren: false);
        }
    }

    /// <summary>On, in a scene, and everything above it on.</summary>
    public bool IsActive { get; private set; }

    public void SetActive(bool on) => IsOn = on;

    /// <summary>Makes this a root of the scene.</summary>
    public void MoveTo(Scene target)
    {
        if (Transform.Parent != null)
            Transform.SetParent(null);
        LeaveRoots();
        JoinRoots(target);
        RefreshActive();
    }

    internal void LeaveRoots()
    {
        scene?.RemoveRoot(this);
        scene = null;
    }

    internal void JoinRoots(Scene? target)
    {
        scene = target;
        target?.AddRoot(this);
    }

    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type, nonPublic: true)!);

    Component Attach(Component component)
    {
        if (component is Transform)
            throw new InvalidOperationException($"\"{Name}\" has its transform already.");
        Insert(component);
        if (IsActive)
        {
            Lifecycle.Wake(component);
            Lifecycle.Refresh(component);
        }
        return component;
    }

    /// <summary>Puts a component in place without waking it; the caller activates the object afterwards.</summary>
    internal void Insert(Component component)
    {
        component.SceneObject = this;
        components.Add(component);
    }

    internal void Remove(Component component)
    {
        if (component == Transform)
            throw new InvalidOperationException($"The transform of \"{Name}\" goes only with its object.");
        Lifecycle.Bury(component);
        components.Remove(component);
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public Component? Get(Type type) => components.Find(type.IsInstanceOfType);

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>() where T : class => components.OfType<T>();

    /// <summary>The first match on this object or below it, depth first.</summary>
    public T? GetInChildren<T>(bool withInactive = false) where T : class
    {
        if (!withInactive && !IsActive)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
            if (child.SceneObject.GetInChildren<T>(withInactive) is { } found)
                return found;
        return null;
    }

    public List<T> GetAllInChildren<T>(bool withInactive = false) where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, withInactive);
        return found;
    }

    /// <summary>Adds every match on this object and below it to the list, depth first.</summary>
    public void GetAllInChildren<T>(List<T> found, bool withInactive = false) where T : class
    {
        if (!withInactive && !IsActive)
            return;
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in Transform.Children)
            child.SceneObject.GetAllInChildren(found, withInactive);
    }

    /// <summary>The nearest match on this object or above it.</summary>
    public T? GetInParents<T>(bool withInactive = false) where T : class
    {
        for (var at = Transform; at != null; at = at.Parent)
            if ((withInactive || at.SceneObject.IsActive) && at.SceneObject.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The child at a path of names such as "Panel/Title", or null.</summary>
    public SceneObject? Find(string path)
    {
        var at = Transform;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = at.FindChild(name);
            if (at == null)
                return null;
        }
        return at.SceneObject;
    }

    /// <summary>Copies the whole tree. References inside it lead into the copy, all others stay.</summary>
    public SceneObject Copy(Transform? parent = null) => Copier.Copy(this, parent, Scenes.Active);

    public void Destroy() => Graveyard.Add(this);

    public void DestroyNow()
    {
        if (isDying)
            return;
        isDying = true;
        if (IsActive)
            Deactivate();
        for (var i = Transform.Children.Count - 1; i >= 0; i = Math.Min(i, Transform.Children.Count) - 1)
            Transform.Children[i].SceneObject.DestroyNow();
        for (var i = components.Count - 1; i >= 0; i = Math.Min(i, components.Count) - 1)
            Lifecycle.Bury(components[i]);
        IsDestroyed = true;
        IsActive = false;
        Transform.Leave();
        LeaveRoots();
    }

    internal void RefreshLife(Component component)
    {
        if (IsActive)
            Lifecycle.Wake(component);
        Lifecycle.Refresh(component);
    }

    /// <summary>After a switch, a new parent or a new scene: brings the tree to life or to rest.</summary>
    internal void RefreshActive()
    {
        if (isDying || IsActive == ShouldBeActive)
            return;
        if (ShouldBeActive)
            Activate();
        else
            Deactivate();
    }

    bool ShouldBeActive => isOn && (Transform.Parent is { } parent ? parent.SceneObject.IsActive : scene != null);

    void Activate()
    {
        MarkActive();
        WakeTree();
        RefreshTree();
    }

    void Deactivate()
    {
        MarkInactive();
        RefreshTree();
    }

    void MarkActive()
    {
        if (!ShouldBeActive || IsDestroyed)
            return;
        IsActive = true;
        foreach (var child in Transform.Children)
            child.SceneObject.MarkActive();
    }

    void MarkInactive()
    {
        IsActive = false;
        foreach (var child in Transform.Children)
            child.SceneObject.MarkInactive();
    }

    // Handlers may add, remove and switch things on the way, so both walks go by index and look again at each step.

    void WakeTree()
    {
        for (var i = 0; i < components.Count && IsActive; i++)
            Lifecycle.Wake(components[i]);
        for (var i = 0; i < Transform.Children.Count && IsActive; i++)
            Transform.Children[i].SceneObject.WakeTree();
    }

    void RefreshTree()
    {
        for (var i = 0; i < components.Count; i++)
            Lifecycle.Refresh(components[i]);
        for (var i = 0; i < Transform.Children.Count; i++)
            Transform.Children[i].SceneObject.RefreshTree();
    }

    internal void Tell(Action<Component> message, bool withChildren)
    {
        for (var i = 0; i < components.Count; i++)
            if (components[i].isAwake)
                message(components[i]);
        if (!withChildren)
            return;
        for (var i = 0; i < Transform.Children.Count; i++)
            Transform.Children[i].SceneObject.Tell(message, true);
    }

    public override string ToString() => Name;
}
