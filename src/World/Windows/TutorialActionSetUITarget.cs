namespace Tervik.World.Windows;

/// <summary>Chooses elements of the interface, or other things of the scene, by their places: "Interface/HUD/Main".</summary>
[StageName("Targets/UISelect")]
public sealed class TutorialActionSetUITarget : TutorialActionAtOnce
{
    readonly List<SceneObject> data = [];
    bool isInitialized;

    [Designer] string[] objectPath = [];

    /// <summary>Where each path leads; what isn't there leaves a gap.</summary>
    public List<SceneObject> Data
    {
        get
        {
            if (!isInitialized)
                data.AddRange(objectPath.Select(path => FindObjectAtPath(path)!));
            isInitialized = true;
            return data;
        }
        set
        {
            objectPath = [.. value.Select(thing => thing.IsAlive() ? GetPath(thing.Transform) : "")];
            Reset();
        }
    }

    /// <summary>The place of a thing, with its scene in front.</summary>
    public static string GetPath(Transform place) =>
        $"{(place.Parent is { } parent ? GetPath(parent) : place.SceneObject.Scene?.Name)}/{place.Name}";

    /// <summary>The path begins with a scene, or with something that lies at the top of any.</summary>
    public static SceneObject? FindObjectAtPath(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        var parts = path.Split('/');
        return Scenes.Loaded.FirstOrDefault(scene => scene.Name == parts[0]) is { } named
            ? GetObjectAtPath(named.Roots, parts, 1)
            : Scenes.Loaded.Reverse().Select(scene => GetObjectAtPath(scene.Roots, parts, 0)).FirstOrDefault(thing => thing != null);
    }

    public static SceneObject? GetObjectAtPath(IEnumerable<SceneObject> roots, string[] parts, int depth)
    {
        var root = depth < parts.Length ? roots.FirstOrDefault(thing => thing.Name == parts[depth]) : null;
        return root?.Find(string.Join('/', parts[(depth + 1)..]));
    }

    protected override void Act()
    {
        UITargets.Clear();
        UITargets.AddRange(Data);
        if (Data.Exists(thing => thing == null))
            Warn($"nothing at {string.Join(", ", objectPath.Where((_, i) => Data[i] == null))}");
        GameCamera.UpdateRestrictions(TargetsKey);
    }

    protected override void OnEnable() => Scenes.ActiveChanged += OnSceneChanged;

    protected override void OnDisable()
    {
        Scenes.ActiveChanged -= OnSceneChanged;
        Reset();
    }

    void OnSceneChanged(Scene scene) => Reset();

    void Reset()
    {
        data.Clear();
        isInitialized = false;
    }
}
