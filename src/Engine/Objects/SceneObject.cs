namespace Tervik.Engine.Objects;

/// <summary>
/// A named node of a scene's tree that carries components. An object in no scene (a template) is never active.
/// </summary>
public sealed class SceneObject : IMortal
{
    /// <summary>
    /// Whose turn it is to be told something. Handlers add, remove and move things on the way, so everybody is listed before the first one is told.
    /// </summary>
    static readonly List<Component> turns = [];

    readonly List<Component> components = [];
    Scene? scene;
    bool isOn = true;

    /// <summary>A new object, active, in the active scene or under a parent.</summary>
    public SceneObject(string name = "", Transform? parent = null) : this(new Transform(), name) => Appear(parent);

    SceneObject(Transform transform, string name)
    {
        (Name, Transform) = (name, transform);
        Insert(transform);
    }

    /// <summary>A new object with a rectangle, for the interface.</summary>
    public static SceneObject NewRect(string name, Transform? parent = null)
    {
        var made = new SceneObject(new RectTransform(), name);
        made.Appear(parent);
        return made;
    }

    /// <summary>An object outside every scene: the root or a branch of a template. Nothing on it comes to life.</summary>
    public static SceneObject NewTemplate(string name, bool isRect, Transform? parent = null)
    {
        var made = new SceneObject(isRect ? new RectTransform() : new Transform(), name);
        made.Transform.SetParent(parent, keepWorldPlace: false);
        return made;
    }

    public string Name { get; set; }
    public int Layer { get; set; }
    public Transform Transform { get; }
    public RectTransform? Rect => Transform as RectTransform;
    public IReadOnlyList<Component> Components => components;
    public bool IsDestroyed { get; private set; }

    /// <summary>Whether its destruction has begun. Whatever is put on it then goes with it.</summary>
    internal bool IsDying { get; private set; }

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
            Transform.Parent?.TellChildrenChanged();
        }
    }

    /// <summary>On, in a scene, and everything above it on.</summary>
    public bool IsActive { get; private set; }

    public void SetActive(bool on) => IsOn = on;

    /// <summary>Makes this a root of the scene. Its place in the world stays.</summary>
    public void MoveTo(Scene target) => Transform.Move(null, target, keepWorldPlace: true);

    /// <summary>Goes below a parent, or to the roots of the active scene, and keeps its local place.</summary>
    internal void Appear(Transform? parent) => Transform.Move(parent, parent == null ? Scenes.Active : null, keepWorldPlace: false);

    /// <summary>Makes this a root of a scene, or of none, without any consequences.</summary>
    internal void JoinRoots(Scene? target)
    {
        scene?.RemoveRoot(this);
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
        if (IsDying)
            Remove(component);
        else
            RefreshLife(component);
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
    public SceneObject Copy(Transform? parent = null)
    {
        var copy = Copier.Copy(this);
        copy.Appear(parent);
        return copy;
    }

    /// <summary>A copy that is switched off, so that nothing on it runs before its maker is ready.</summary>
    public SceneObject CopyAsleep(Transform? parent = null)
    {
        var copy = Copier.Copy(this);
        copy.IsOn = false;
        copy.Appear(parent);
        return copy;
    }

    public void Destroy() => Graveyard.Add(this);

    public void DestroyNow()
    {
        if (IsDying)
            return;
        IsDying = true;
        RefreshActive();
        for (var i = Transform.Children.Count - 1; i >= 0; i = Math.Min(i, Transform.Children.Count) - 1)
            Transform.Children[i].SceneObject.DestroyNow();
        for (var i = components.Count - 1; i >= 0; i = Math.Min(i, components.Count) - 1)
            Lifecycle.Bury(components[i]);
        IsDestroyed = true;
        Transform.Leave();
    }

    internal void RefreshLife(Component component)
    {
        if (IsActive)
            Lifecycle.Wake(component);
        Lifecycle.Refresh(component);
    }

    /// <summary>After a switch, a new parent or a new scene: brings the tree to life or to rest.</summary>
    internal void RefreshActive() => RefreshActive(this);

    /// <summary>The same for several trees together, so that each finds the others when it wakes.</summary>
    internal static void RefreshActive(params ReadOnlySpan<SceneObject> roots)
    {
        var first = turns.Count;
        foreach (var root in roots)
            if (root.IsActive != root.ShouldBeActive)
                root.MarkActive();
        var end = turns.Count;
        for (var i = first; i < end; i++)
            if (turns[i].SceneObject.IsActive)
                Lifecycle.Wake(turns[i]);
        for (var i = first; i < end; i++)
            Lifecycle.Refresh(turns[i]);
        turns.RemoveRange(first, end - first);
    }

    bool ShouldBeActive => isOn && !IsDying && (Transform.Parent is { } parent ? parent.SceneObject.IsActive : scene != null);

    void MarkActive()
    {
        var before = IsActive;
        IsActive = ShouldBeActive;
        if (IsActive == before)
            return;
        turns.AddRange(components);
        foreach (var child in Transform.Children)
            child.SceneObject.MarkActive();
    }

    internal void Tell(Action<Component> message, bool withChildren)
    {
        var first = turns.Count;
        ListAwake(withChildren);
        var end = turns.Count;
        for (var i = first; i < end; i++)
            if (!turns[i].IsDestroyed)
                Guard.Call(turns[i], message);
        turns.RemoveRange(first, end - first);
    }

    void ListAwake(bool withChildren)
    {
        foreach (var component in components)
            if (component.isAwake)
                turns.Add(component);
        if (!withChildren)
            return;
        foreach (var child in Transform.Children)
            child.SceneObject.ListAwake(true);
    }

    public override string ToString() => Name;
}
