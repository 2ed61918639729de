namespace Tervik.SDK.GUI;

/// <summary>An element that is found by its class, of which there is one each, and that knows which others are open.</summary>
public abstract class GUIElement<T> : GUIElementBase where T : GUIElement<T>
{
    static GUIElement() => Statics.OnReset(() =>
    {
        Existing.Clear();
        Opened.Clear();
        (IsInitializing, OnOpened, OnClosed) = (true, null, null);
    });

    public static event Action<T>? OnOpened;
    public static event Action<T>? OnClosed;

    /// <summary>Every element by its own class.</summary>
    public static Dictionary<Type, T> Existing { get; } = [];

    /// <summary>The open elements, the latest last.</summary>
    public static List<T> Opened { get; } = [];

    /// <summary>True until all elements of the first scene are known.</summary>
    public static bool IsInitializing { get; private set; } = true;

    /// <summary>Gets to know all elements below a component and hides those that don't open by themselves. The routine ends when that is done.</summary>
    public static Routine InitElements(Component parent) => parent.Run(Initor(parent));

    /// <summary>The element of exactly this class.</summary>
    public static T? GetElement(Type type)
    {
        if (Existing.GetValueOrDefault(type).OrNull() is { } element)
            return element;
        Log.Error($"GUI Element of type {type.Name} not found!");
        return null;
    }

    /// <inheritdoc cref="GetElement(Type)"/>
    public static T2? GetElement<T2>() where T2 : T => (T2?)GetElement(typeof(T2));

    /// <summary>Called once, before the element wakes.</summary>
    public virtual void Initialize() { }

    public bool AddOpened()
    {
        if (Opened.Contains((T)this))
            return false;
        Opened.Add((T)this);
        return true;
    }

    public bool AddClosed() => Opened.Remove((T)this);

    public void CallOpened()
    {
        CallThisOpened();
        OnOpened?.Invoke((T)this);
    }

    public void CallClosed()
    {
        CallThisClosed();
        OnClosed?.Invoke((T)this);
    }

    public void MarkOpened()
    {
        AddOpened();
        CallOpened();
    }

    public void MarkClosed()
    {
        AddClosed();
        CallClosed();
    }

    static IEnumerator Initor(Component parent)
    {
        IsInitializing = true;
        Opened.RemoveAll(element => !element.IsAlive());
        var elements = parent.SceneObject.GetAllInChildren<T>(withInactive: true);
        foreach (var element in elements)
        {
            Register(element);
            Guard.Call(element, static element => element.Initialize());
            element.SceneObject.IsOn = true;
        }
        yield return null;
        foreach (var element in elements)
            if (!Opened.Contains(element))
                element.SceneObject.IsOn = false;
        IsInitializing = false;
    }

    /// <summary>Those of a scene that is gone make room for those of the next.</summary>
    static void Register(T element)
    {
        var type = element.GetType();
        if (Existing.GetValueOrDefault(type).IsAlive())
            Log.Error($"\"{element.SceneObject}\" is a second {type.Name}; there can be only one.");
        else
            Existing[type] = element;
    }
}
