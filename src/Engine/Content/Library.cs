namespace Tervik.Engine.Content;

/// <summary>The assets of one run. Each is made when it is first asked for.</summary>
sealed class Library
{
    readonly List<Slot> slots = [];
    readonly Dictionary<string, List<Slot>> slotsByName = [];
    readonly Queue<(Asset Asset, Entry Entry)> unfilled = [];
    readonly HashSet<ContentError> errors;
    readonly ValueReader values;
    readonly TreeReader trees;
    readonly List<(IChecked Value, Entry Entry)> toCheck = [];
    readonly List<ContentError> surprises = [];

    /// <summary>Those written where they are used.</summary>
    readonly List<(Template Template, Entry Entry)> nameless = [];
    bool isLoadingAll;

    public Library(ContentFiles files)
    {
        errors = [.. files.Errors];
        values = new(this);
        trees = new(this, values);
        foreach (var text in files.Texts)
            Add(new Slot(text.Type, text.Id, text.Entry, () => Make(text.Type, text.Entry, text.Id)));
        foreach (var slot in files.Ready)
            Add(slot);
    }

    /// <summary>Whether some asset is being filled in, so that others may be unfinished.</summary>
    public bool IsFilling { get; private set; }

    /// <summary>Puts an asset made by code beside those of content.</summary>
    public void Add(Asset asset) => Add(new Slot(asset.GetType(), asset.Id, null, () => asset));

    public Asset? Find(Type type, string name)
    {
        var found = Matches(type, name);
        return found.Count == 0 ? null : Finish(found[0].Asset);
    }

    public IEnumerable<Asset> All(Type type) => slots.Where(slot => type.IsAssignableFrom(slot.Type)).ToList().Select(slot => Finish(slot.Asset));

    /// <summary>The asset that content means by a name.</summary>
    public Asset Get(Type type, string name, Entry at) => SlotOf(type, name, at).Asset;

    /// <summary>What was written about a template, for another that builds on it.</summary>
    public Entry GetBase(string name, Entry at)
    {
        var slot = SlotOf(typeof(Template), name, at);
        slot.IsBase = true;
        return slot.Entry ?? throw new Mistake(at, $"\"{name}\" was made by code and can't be used here");
    }

    /// <summary>Makes an asset, which stays unfinished until <see cref="FillAssets"/>.</summary>
    public Asset Make(Type type, Entry entry, string id)
    {
        if (type == typeof(Template))
        {
            // Pools tell templates apart by their names, so one that is written where it is used needs its own.
            var name = id == "" ? $"{Path.GetFileNameWithoutExtension(entry.File)} {nameless.Count}" : id[(id.LastIndexOf('/') + 1)..];
            var template = new Template(() => trees.Read(entry, name), trees.Complete) { Id = id };
            if (id == "")
                nameless.Add((template, entry));
            return template;
        }
        if (type == typeof(SceneTemplate))
            return new SceneTemplate(holder => trees.ReadScene(entry, holder)) { Id = id };
        var asset = (Asset)ValueReader.Make(type, entry);
        asset.Id = id;
        unfilled.Enqueue((asset, entry));
        return asset;
    }

    /// <summary>Changes what an entry names in something that exists already.</summary>
    public void Apply(Entry entry, object target)
    {
        if (target is SceneObject tree)
            trees.Change(entry, tree);
        else
            values.Fill(target, entry, default);
        FillAssets();
        trees.Complete();
    }

    /// <inheritdoc cref="TreeReader.Make(Type, Entry, Place)"/>
    public Component Make(Type type, Entry entry, Place place) => trees.Make(type, entry, place);

    /// <summary>Fills in what was made, and what that refers to, then tells all of them, the last made first.</summary>
    public void FillAssets()
    {
        if (IsFilling)
            return;
        var filled = new Stack<(Asset Asset, Entry Entry)>();
        IsFilling = true;
        while (unfilled.TryDequeue(out var next))
        {
            values.Fill(next.Asset, next.Entry, default, next.Entry["id"] is { IsText: true } ? ["type", "id"] : ["type"]);
            TellPlace(next.Asset, next.Entry);
            filled.Push(next);
        }
        IsFilling = false;
        while (filled.TryPop(out var done))
            Tell(done.Asset, done.Entry);
    }

    /// <summary>Makes everything and builds every tree, and so finds every mistake.</summary>
    public IReadOnlyList<ContentError> LoadAll()
    {
        isLoadingAll = true;
        var written = slots.FindAll(slot => slot.Entry != null);
        var roots = new Dictionary<Slot, SceneObject?>();
        foreach (var slot in written)
            Check(slot.Entry!, () =>
            {
                roots[slot] = BuildTree(Finish(slot.Asset));
                return [];
            });
        foreach (var (slot, root) in roots.Where(pair => !pair.Key.IsBase))
            Check(slot.Entry!, () => root == null ? Gaps.In(slot.Asset) : Gaps.In(root, slot.Asset is SceneTemplate ? root : null));
        for (var i = 0; i < nameless.Count; i++)
            Check(nameless[i].Entry, () => Gaps.In(nameless[i].Template.Root));
        foreach (var (root, entry) in trees.OwnRoots)
            Check(entry, () => Gaps.In(root));
        for (var i = 0; i < toCheck.Count; i++)
            Check(toCheck[i].Entry, () => FindMistakes(toCheck[i].Value));
        toCheck.Clear();
        // What nobody foresaw mostly follows from a mistake that is told already.
        if (errors.Count == 0)
            errors.UnionWith(surprises);
        isLoadingAll = false;
        return [.. errors.OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line)];
    }

    public void TellPlace(object made, Entry entry)
    {
        if (made is not IChecked value)
            return;
        value.Place = $"{entry.File}({entry.Line})";
        if (isLoadingAll)
            toCheck.Add((value, entry));
    }

    /// <summary>Assets and components were searched for gaps with the rest of their file.</summary>
    static IEnumerable<string> FindMistakes(IChecked value) => value is Asset or IMortal ? value.FindMistakes() : Gaps.In(value).Concat(value.FindMistakes());

    static SceneObject? BuildTree(Asset asset)
    {
        if (asset is not SceneTemplate scene)
            return (asset as Template)?.Root;
        var holder = SceneObject.NewTemplate("", isRect: false);
        foreach (var _ in scene.Build(holder)) { }
        return holder;
    }

    /// <summary>Whatever went wrong with a value costs that value and no more.</summary>
    public void Report(Entry at, Exception error)
    {
        if (error is Mistake mistake)
            Report(mistake);
        else if (isLoadingAll)
            surprises.Add(new(at.File, at.Line, error.Message) { IsUnforeseen = true });
        else
            Log.Exception(error, $"{at.File}({at.Line})");
    }

    public void Report(Mistake mistake)
    {
        if (errors.Add(mistake.Error) && !isLoadingAll)
            Log.Error(mistake.Error.ToString());
    }

    void Check(Entry entry, Func<IEnumerable<string>> findMistakes)
    {
        if (Guard.Try(findMistakes, find => find().ToList().ForEach(mistake => Report(new(entry, mistake)))) is { } error)
            Report(entry, error);
    }

    void Add(Slot slot)
    {
        var name = slot.Id[(slot.Id.LastIndexOf('/') + 1)..];
        if (slotsByName.TryGetValue(name, out var others))
            others.Add(slot);
        else
            slotsByName.Add(name, [slot]);
        slots.Add(slot);
    }

    Asset Finish(Asset asset)
    {
        FillAssets();
        trees.Complete();
        return asset;
    }

    void Tell(Asset asset, Entry entry)
    {
        if (Guard.Try(asset, static asset => asset.OnLoad()) is { } error)
            Report(entry, error);
    }

    Slot SlotOf(Type type, string name, Entry at) => Matches(type, name) switch
    {
        [var only] => only,
        [] when errors.Any(error => Path.GetFileNameWithoutExtension(error.File) == name) => throw new Mistake(at, $"\"{name}\" has to be mended first"),
        [] => throw new Mistake(at, $"there is no {type.Name} \"{name}\"{Spelling.Hint(name, NamesOf(type))}"),
        var several => throw new Mistake(at, $"\"{name}\" may mean {string.Join(" or ", several.Select(slot => $"\"{slot.Id}\""))}"),
    };

    /// <summary>The assets with this id, or else those whose id ends in it.</summary>
    List<Slot> Matches(Type type, string name)
    {
        var last = name[(name.LastIndexOf('/') + 1)..];
        var near = slotsByName.GetValueOrDefault(last, []).FindAll(slot => type.IsAssignableFrom(slot.Type));
        var exact = near.FindAll(slot => slot.Id == name);
        return exact.Count > 0 ? exact : near.FindAll(slot => slot.Id.EndsWith("/" + name, StringComparison.Ordinal));
    }

    IEnumerable<string> NamesOf(Type type) => slotsByName.Where(pair => pair.Value.Exists(slot => type.IsAssignableFrom(slot.Type))).Select(pair => pair.Key);
}
