namespace Tervik.Engine.Pools;

/// <summary>Keeps copies of templates for use again and again. It is known by the name of its object.</summary>
public sealed class Pool : Component
{
    static readonly Dictionary<string, Pool> named = [];

    [Designer] readonly List<PooledTemplate> templates = [];
    readonly Dictionary<string, PoolShelf> shelves = [];
    Transform? store;

    static Pool() => Statics.OnReset(named.Clear);

    /// <summary>Where copies wait; never active, so nothing on them runs or wakes.</summary>
    internal Transform Store => store ??= new SceneObject("Store", Transform) { IsOn = false }.Transform;

    public static Pool? Find(string name) => named.GetValueOrDefault(name).OrNull();

    /// <summary>The pool of this name, made when there is none.</summary>
    public static Pool FindOrMake(string name) => Find(name) ?? new SceneObject(name).Add<Pool>();

    /// <summary>Whether a template was registered here or handed out before.</summary>
    public bool Has(string template) => shelves.ContainsKey(template);

    /// <summary>Makes a template known under its name; one known already stays.</summary>
    public void Register(SceneObject template, int preload = 0)
    {
        if (!shelves.TryGetValue(template.Name, out var shelf))
            shelves.Add(template.Name, shelf = new(this, template));
        shelf.Fill(preload);
    }

    /// <summary>
    /// Hands out a copy of the template of this name, registered here or found in the content, under a parent or at the root of the scene,
    /// placed as the template is.
    /// </summary>
    public SceneObject? Spawn(string template, Transform? parent = null)
    {
        if (Take(template) is not { } copy)
            return null;
        return HandOut(copy, parent);
    }

    /// <summary>Hands out a copy that stands at a place in the world from its first moment.</summary>
    public SceneObject? Spawn(string template, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (Take(template) is not { } copy)
            return null;
        copy.Transform.LocalPosition = parent?.ToLocal(position) ?? position;
        copy.Transform.LocalRotation = parent == null ? rotation : Quaternion.Inverse(parent.Rotation) * rotation;
        return HandOut(copy, parent);
    }

    /// <summary>Takes an object back into the pool that handed it out. A second call does nothing; an object of no pool is destroyed.</summary>
    public static void Despawn(SceneObject copy)
    {
        if (!copy.IsAlive())
            return;
        if (copy.Get<PooledCopy>() is not { } pooled)
        {
            copy.Destroy();
            return;
        }
        if (!pooled.IsOut)
            return;
        pooled.Return();
        if (pooled.Shelf.Pool.IsAlive())
        {
            copy.Transform.SetParent(pooled.Shelf.Pool.Store, keepWorldPlace: false);
            pooled.Shelf.Put(copy);
        }
        else
            copy.Destroy();
    }

    /// <summary>Takes an object back after some seconds, unless it came back earlier.</summary>
    public static void Despawn(SceneObject copy, float seconds)
    {
        if (copy.Get<PooledCopy>() is { } pooled)
            pooled.Shelf.Pool.Run(DespawnLater(pooled, pooled.Turn, seconds));
    }

    static IEnumerator DespawnLater(PooledCopy pooled, int turn, float seconds)
    {
        yield return Wait.Seconds(seconds);
        if (pooled.Turn == turn)
            Despawn(pooled.SceneObject);
    }

    protected internal override void OnWake()
    {
        named[SceneObject.Name] = this;
        foreach (var template in templates)
            Register(template.Template, template.Preload);
    }

    protected internal override void OnDestroy()
    {
        if (named.GetValueOrDefault(SceneObject.Name) == this)
            named.Remove(SceneObject.Name);
    }

    SceneObject? Take(string template)
    {
        if (!Has(template) && Assets.Find<Template>(template) is { } designed)
            shelves.Add(template, new(this, designed.Root));
        if (shelves.TryGetValue(template, out var shelf))
            return shelf.Take();
        Log.Error($"The pool \"{SceneObject.Name}\" has no template \"{template}\".");
        return null;
    }

    /// <summary>Null where everything is coming to its end, and the copy with it.</summary>
    SceneObject? HandOut(SceneObject copy, Transform? parent)
    {
        copy.Appear(parent);
        if (!copy.IsAlive())
            return null;
        copy.Get<PooledCopy>()!.Leave(this);
        return copy;
    }
}
