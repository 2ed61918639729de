namespace Tervik.Engine.Content;

/// <summary>
/// Makes trees of objects from content. First the bare objects and components, so that everything can refer to everything;
/// then, from a queue, what the components hold.
/// </summary>
sealed class TreeReader(Library library, ValueReader values)
{
    static readonly string[] keys = ["type", "id", "name", "layer", "active", "template", "rect", "position", "angles", "scale", "components", "children"];

    static readonly string[] componentKeys = ["type"], usedComponentKeys = ["type", "name"];

    readonly Queue<(Component Component, Entry Entry, Place Place, string[] OtherKeys)> unfilled = [];
    readonly Stack<Entry> including = [];
    readonly RectReader rects = new(library, values);
    readonly List<(SceneObject Root, Entry Entry)> ownRoots = [];
    bool isFilling;

    /// <summary>The objects of components that assets have written into them.</summary>
    public IReadOnlyList<(SceneObject Root, Entry Entry)> OwnRoots => ownRoots;

    public SceneObject Read(Entry entry, string name)
    {
        var root = Make(entry, null, isRect: false);
        root.Name = name;
        Apply(entry, root, root, isNew: entry["template"] == null);
        return root;
    }

    /// <summary>Changes an object that exists already as a template changes the one that it builds on.</summary>
    public void Change(Entry entry, SceneObject target) => Apply(entry, target, target, isNew: false);

    /// <summary>Reads the objects of a scene in small steps and tells after each how much is done.</summary>
    public IEnumerable<float> ReadScene(Entry entry, SceneObject holder)
    {
        foreach (var item in values.Items(entry, "objects").Concat(values.Items(entry, "last")))
        {
            ReadChild(item, holder, holder);
            yield return 0;
        }
        for (var all = unfilled.Count; FillNext();)
            yield return Math.Max(0, 1 - (float)unfilled.Count / all);
    }

    /// <summary>
    /// A component that is written where it is used. It lies on the object that uses it, or, if it has a name, on a child of that name.
    /// </summary>
    public Component Make(Type type, Entry entry, Place place)
    {
        var owner = place.Here ?? NewRoot(entry);
        if (entry["name"] is { } name)
            owner = SceneObject.NewTemplate(name.Text, owner.Rect != null, owner.Transform);
        var component = owner.Add(type);
        unfilled.Enqueue((component, entry, new(owner, place.Root ?? owner), usedComponentKeys));
        return component;
    }

    SceneObject NewRoot(Entry entry)
    {
        var root = SceneObject.NewTemplate("", isRect: false);
        ownRoots.Add((root, entry));
        return root;
    }

    /// <summary>Fills in all components. What turns up on the way is left to the call that is at work already.</summary>
    public void Complete()
    {
        while (!isFilling && !library.IsFilling && FillNext()) { }
    }

    bool FillNext()
    {
        if (!unfilled.TryDequeue(out var next))
            return false;
        isFilling = true;
        values.Fill(next.Component, next.Entry, next.Place, next.OtherKeys);
        library.TellPlace(next.Component, next.Entry);
        isFilling = false;
        return true;
    }

    /// <summary>A new object, or a new tree of the template that the entry names.</summary>
    SceneObject Make(Entry entry, Transform? parent, bool isRect)
    {
        isRect |= entry["rect"] != null || parent is RectTransform;
        if (entry["template"] is not { } name || FindBase(name) is not { } basis)
        {
            var made = SceneObject.NewTemplate("", isRect, parent);
            made.Layer = parent?.SceneObject.Layer ?? Layers.Default;
            return made;
        }
        including.Push(basis);
        var root = Make(basis, parent, isRect);
        root.Name = name.Text[(name.Text.LastIndexOf('/') + 1)..];
        Apply(basis, root, root, isNew: basis["template"] == null);
        including.Pop();
        return root;
    }

    Entry? FindBase(Entry name)
    {
        try
        {
            var basis = library.GetBase(name.Text, name);
            return including.Contains(basis) ? throw new Mistake(name, $"\"{name.Text}\" contains itself") : basis;
        }
        catch (Exception error)
        {
            library.Report(name, error);
            return null;
        }
    }

    /// <param name="root">Where paths with "/" begin.</param>
    /// <param name="isNew">Whether nothing is there yet that the entry could mean to change.</param>
    void Apply(Entry entry, SceneObject target, SceneObject root, bool isNew)
    {
        values.CheckKeys(entry, keys);
        // The name of something to change may be a path.
        var name = values.Get(entry, "name", target.Name);
        target.Name = name[(name.LastIndexOf('/') + 1)..];
        target.IsOn = values.Get(entry, "active", target.IsOn);
        if (entry["layer"] != null)
            target.Layer = Layers.Of(values.Get(entry, "layer", ""));
        ReadTransform(entry, target.Transform);
        ReadComponents(entry, target, new(target, root), isNew);
        foreach (var child in values.Items(entry, "children"))
            if (!isNew && child["name"] is { IsText: true } path && target.Find(path.Text) is { } known)
                Apply(child, known, root, isNew: false);
            else
                ReadChild(child, target, root);
    }

    void ReadChild(Entry entry, SceneObject parent, SceneObject root)
    {
        if (entry["name"] is { } name && name.Text.Contains('/'))
            library.Report(new(name, $"\"{parent.Name}\" has no \"{name.Text}\" to change"));
        else
            Apply(entry, Make(entry, parent.Transform, isRect: false), root, isNew: entry["template"] == null);
    }

    void ReadTransform(Entry entry, Transform target)
    {
        if (entry["rect"] is { } rect && target is RectTransform element)
            rects.Apply(rect, element);
        else if (entry["rect"] != null)
            library.Report(new(entry["rect"]!, $"\"{target.Name}\" is no element of the interface and has no \"rect\""));
        if (entry["position"] != null)
            target.LocalPosition = values.Get(entry, "position", Vector3.Zero);
        if (entry["angles"] != null)
            target.LocalAngles = values.Get(entry, "angles", Vector3.Zero);
        if (entry["scale"] is { IsNumber: true } scale)
            target.LocalScale = new(scale.Number);
        else if (entry["scale"] != null)
            target.LocalScale = values.Get(entry, "scale", Vector3.One);
    }

    void ReadComponents(Entry entry, SceneObject target, Place place, bool isNew)
    {
        var known = isNew ? [] : target.Components.ToList();
        foreach (var item in values.Items(entry, "components"))
            try
            {
                if (item["type"] == null)
                    throw new Mistake(item, "a component needs a \"type\"");
                var type = ValueReader.Choose(typeof(Component), item);
                var component = known.Find(other => other.GetType() == type) ?? target.Add(type);
                known.Remove(component);
                unfilled.Enqueue((component, item, place, componentKeys));
            }
            catch (Exception error)
            {
                library.Report(item, error);
            }
    }
}
