namespace Tervik.Town.Recipes;

// What happens while the player drags an icon over the map.
partial class UIFeedBase
{
    const string StartGroup = "start";

    readonly List<EntityBase?> collected = [];

    /// <summary>Whether everything under the pointer is dealt with, and not only what lies in front.</summary>
    [Designer] bool UseMultiraycast;

    /// <summary>Floats over those that wait for something to be bought.</summary>
    [Designer] BubbleIcon? loadBubble;

    /// <summary>Those that lack what the dragged recipe takes; null when nobody does.</summary>
    List<EntityBase>? startQueue;
    Routine? dragRoutine;

    public bool IsDragging { get; private set; }

    /// <summary>Whether the drag has done anything yet.</summary>
    public bool IsCollected
    {
        get => collected.Count > 0;
        set
        {
            if (!value)
                collected.Clear();
            else if (collected.Count == 0)
                collected.Add(_openTarget!);
        }
    }

    protected bool HasStartQueue => startQueue != null;

    public bool IsInCollectedItem(EntityBase? entity) => collected.Contains(entity);

    /// <param name="entity">Null for something that isn't one.</param>
    protected virtual void AddInCollectedItem(EntityBase? entity)
    {
        if (IsOpened)
            collected.AddOnce(entity);
    }

    /// <summary>Deals with something under the pointer. Returns whether there was anything to do.</summary>
    protected abstract bool DragHandle(SceneObject hitObject, int recipeId);

    protected virtual void DragHandleEmpty() { }

    protected virtual void OnRecipeDragStart(int recipeId)
    {
        if (SceneObject.IsActive)
            this.StartCoroutine(Drag(recipeId), ref dragRoutine);
    }

    protected virtual void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        if (IsCollected)
            Close();
        collected.Clear();
    }

    /// <summary>Marks an entity, which gets its job as soon as what it lacks is paid for.</summary>
    protected void StartQueueAdd(EntityBase entity, Sprite? icon)
    {
        (startQueue ??= []).Add(entity);
        if (Bubbles.BPrefab(loadBubble) is { } bubble)
            Bubbles.ShowCustom(entity.BubbleNode, StartGroup, bubble.Init(icon, SpriteMode.Normal));
    }

    /// <summary>Whose view was found, unless it lies on land that is closed.</summary>
    protected static EntityBase? EntityOf(SceneObject hitObject) =>
        hitObject.Get<EntityView>()?.Entity is { } entity && entity.GetData<ComponentMapObjectData>() is { IsClickable: true } ? entity : null;

    protected void StartQueueClear()
    {
        foreach (var entity in startQueue ?? [])
            Bubbles.Hide(entity.BubbleNode, StartGroup, 0);
        startQueue = null;
    }

    /// <summary>Buys what the marked ones lack and has them begin.</summary>
    protected void StartQueueJobStart(int recipeId)
    {
        var waiting = TakeStartQueue().Select(entity => (Entity: entity, Recipe: entity.GetData<ComponentJobQueueData>()?.GetRecipe(recipeId)!)).Where(one => one.Recipe != null).ToList();
        PayForQueue(waiting.SelectMany(one => one.Recipe.Components), () =>
        {
            foreach (var (entity, recipe) in waiting)
                AddJob(recipe, entity);
        });
    }

    /// <summary>The marked ones, as they are now. The player may answer the question about the price long after the panel has forgotten them.</summary>
    protected List<EntityBase> TakeStartQueue() => [.. startQueue ?? []];

    protected void PayForQueue(IEnumerable<Item> price, Action onPaid)
    {
        if (startQueue is [var first, ..])
            Payment.Pay(PlayerItems.AddItemsToListWithoutDuplicates(price.Select(item => item.Clone()), new List<Item>()), onPaid, null, first.ViewGameObject);
    }

    /// <summary>What a tap on the basket collects from.</summary>
    protected virtual IEnumerable<SceneObject?> Chosen => [target?.ViewGameObject];

    /// <summary>Whoever taps the basket instead of dragging it means what he has chosen before.</summary>
    void CollectFromChosen()
    {
        RecipeDragStart(-1);
        foreach (var thing in Chosen.OfType<SceneObject>().ToList())
            DragHandle(thing, -1);
        RecipeeDragEnd(-1, isCanceled: false);
    }

    void RecipeDragStart(int recipeId)
    {
        IsDragging = true;
        startQueue = null;
        OnRecipeDragStart(recipeId);
    }

    void RecipeeDragEnd(int recipeId, bool isCanceled)
    {
        StopDragRoutine();
        IsDragging = false;
        OnRecipeDragEnd(recipeId, isCanceled && !IsCollected);
    }

    void StopDragRoutine() => this.StopCoroutine(ref dragRoutine);

    IEnumerator Drag(int recipeId)
    {
        while (Input.IsDown)
        {
            var found = FindUnderPointer();
            foreach (var thing in found)
                DragHandle(thing, recipeId);
            if (found.Count == 0)
                DragHandleEmpty();
            yield return null;
        }
    }

    List<SceneObject> FindUnderPointer()
    {
        if (UseMultiraycast)
            return [.. Map.Instance.GetScreenPointObjects(0).Reverse()];
        return Map.Instance.GetScreenPointObject(0) is { } found ? [found] : [];
    }
}
