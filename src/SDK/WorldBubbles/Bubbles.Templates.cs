namespace Tervik.SDK.WorldBubbles;

// The templates, and bubbles made from them.
partial class Bubbles
{
    static Dictionary<Type, Bubble>? prefabsDictionary;

    /// <summary>Templates to be found by their class, no two of the same.</summary>
    [Designer] readonly List<Bubble> prefabs = [];

    [Designer] readonly BubbleDict bubblesByEnum = new();

    public sealed class BubbleDict : CustomEnumDictionary<BubbleType, int, Bubble>;

    /// <summary>The template of a kind, if it is of this class.</summary>
    public static T? GetPrefab<T>(BubbleType? _type) where T : Bubble => instance?.bubblesByEnum.Get(_type) as T;

    public static Bubble? GetPrefab(BubbleType? _type) => GetPrefab<Bubble>(_type);

    /// <summary>The template of exactly this class.</summary>
    public static T? GetPrefab<T>() where T : Bubble
    {
        prefabsDictionary ??= instance?.ListPrefabs();
        return prefabsDictionary?.GetValueOrDefault(typeof(T)) as T;
    }

    /// <summary>A new bubble made from a template.</summary>
    public static T? BPrefab<T>(T? _obj) where T : Bubble => _obj.OrNull()?.SceneObject.Copy().Get<T>();

    public static T? BPrefab<T>(BubbleType? _type) where T : Bubble => BPrefab(GetPrefab<T>(_type));

    public static Bubble? BPrefab(BubbleType? _type) => BPrefab<Bubble>(_type);

    public static T? BPrefab<T>() where T : Bubble => BPrefab(GetPrefab<T>());

    /// <summary>A copy of any object, made a bubble if it is none.</summary>
    public static T? BPrefab<T>(SceneObject? _obj) where T : Bubble, new() => _obj.OrNull()?.Copy().GetOrAdd<T>();

    IEnumerable<string> IChecked.FindMistakes() =>
        prefabs.GroupBy(prefab => prefab.GetType()).Where(same => same.Count() > 1).Select(same => $"\"prefabs\" has {same.Count()} of the kind {same.Key.Name}");

    Dictionary<Type, Bubble> ListPrefabs()
    {
        var byClass = new Dictionary<Type, Bubble>();
        foreach (var prefab in prefabs)
            if (prefab == null)
                Log.Warning("There is a null prefab in Bubbles");
            else if (!byClass.TryAdd(prefab.GetType(), prefab))
                Log.Error($"There is a duplicate prefab of type {prefab.GetType().Name}. All cached prefabs must have unique types.");
        return byClass;
    }
}
