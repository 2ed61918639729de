namespace Tervik.Engine.Objects;

/// <summary>The loaded scenes. New objects go to the active one.</summary>
public static class Scenes
{
    static readonly List<Scene> loaded = [];
    static Scene? active;
    static Scene? lasting;

    static Scenes() => Statics.OnReset(isFirst: true, reset: () =>
    {
        Clear();
        ActiveChanged = null;
    });

    public static event Action<Scene>? ActiveChanged;

    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Where new objects go.</summary>
    public static Scene Active
    {
        get => active ?? Add("Untitled");
        set
        {
            if (active == value)
                return;
            active = value;
            Guard.Raise(ActiveChanged, value);
        }
    }

    /// <summary>The scene that survives when others are exchanged.</summary>
    public static Scene Lasting => lasting ??= new("Lasting");

    /// <summary>Adds an empty scene; the first one becomes the active one.</summary>
    public static Scene Add(string name)
    {
        var scene = new Scene(name);
        loaded.Add(scene);
        if (active == null)
            Active = scene;
        return scene;
    }

    internal static Scene Replace(string name)
    {
        while (loaded.Count > 0)
            Unload(loaded[^1]);
        return Add(name);
    }

    public static void Unload(Scene scene)
    {
        scene.Close();
        loaded.Remove(scene);
        if (active != scene)
            return;
        active = null;
        if (loaded.Count > 0)
            Active = loaded[^1];
    }

    /// <summary>The first component of a kind in any loaded scene.</summary>
    public static T? Find<T>(bool withInactive = false) where T : class
    {
        foreach (var root in AllRoots)
            if (root.GetInChildren<T>(withInactive) is { } found)
                return found;
        return null;
    }

    public static List<T> FindAll<T>(bool withInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in AllRoots)
            root.GetAllInChildren(found, withInactive);
        return found;
    }

    internal static void Clear()
    {
        // What handlers still make on the way goes to the active scene, so there has to be one until the end.
        foreach (var scene in (Scene[])[Active, .. loaded, Lasting])
            scene.Close();
        loaded.Clear();
        (active, lasting) = (null, null);
    }

    static IEnumerable<SceneObject> AllRoots => loaded.Append(Lasting).SelectMany(scene => scene.Roots);
}
