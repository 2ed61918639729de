namespace Tervik.SDK.Entities;

/// <summary>The kinds of component that the entities of a database have, in a fixed order.</summary>
public sealed class ComponentsManager(Database owner)
{
    readonly List<ComponentController> components = [];

    public event Action? OnComponentsChanged;

    public IReadOnlyList<ComponentController> GetComponents() => components;

    /// <summary>The controller of exactly this class.</summary>
    public T? GetComponent<T>() where T : ComponentController => (T?)Find(typeof(T));

    public ComponentController RequestComponent(Type type) => Find(type) ?? AddComponent(type);

    public ComponentController AddComponent(Type type) => AddComponent((ComponentController)Activator.CreateInstance(type, nonPublic: true)!);

    /// <summary>Takes in a controller, unless there is one of its class already.</summary>
    public ComponentController AddComponent(ComponentController component)
    {
        if (Find(component.GetType()) is { } known)
        {
            Log.Warning($"Component {component.GetType().Name} do already exist.");
            return known;
        }
        component.Owner = owner;
        components.Add(component);
        component.OnCreate();
        OnComponentsChanged?.Invoke();
        return component;
    }

    public void RemoveComponent<T>() where T : ComponentController => RemoveComponent(Find(typeof(T)));

    public void RemoveComponent(ComponentController? component)
    {
        if (component != null && components.Remove(component))
            OnComponentsChanged?.Invoke();
    }

    ComponentController? Find(Type type) => components.Find(component => component.GetType() == type);
}
