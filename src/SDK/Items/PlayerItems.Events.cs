namespace Tervik.SDK.Items;

partial class PlayerItems
{
    public delegate void ItemShown(int id, double count, SceneObject? source, DisplayType display, bool isFirst);

    public delegate void ItemShownAnywhere(Player player, int id, double count, SceneObject? source, DisplayType display, bool isFirst);

    public delegate void ItemOverride(ref int id, ref double count, ref SceneObject? source, ref DisplayType display);

    /// <summary>Seconds after which a delay that nobody ended ends by itself.</summary>
    const float LongestDelay = 3;

    /// <summary>The open delays, the newest last.</summary>
    static readonly List<EffectStack> tempStack = [];

    static PlayerItems() => Statics.OnReset(() =>
    {
        tempStack.Clear();
        (OnGlobalItemsUpdate, ItemsUpdatedEventGlobal, ItemUpdatedEventEndGlobal, OnDeserialized) = (null, null, null, null);
    });

    /// <summary>Any inventory changed. Negative counts are losses.</summary>
    public static event Action<int, double, SceneObject?>? OnGlobalItemsUpdate;

    /// <inheritdoc cref="OnGlobalItemsUpdate"/>
    public static event Action<Player, int, double>? ItemsUpdatedEventGlobal;

    /// <summary>A change of any inventory is to be shown.</summary>
    public static event ItemShownAnywhere? ItemUpdatedEventEndGlobal;

    /// <summary>An inventory was loaded.</summary>
    public static event Action? OnDeserialized;

    /// <summary>This inventory changed. Negative counts are losses.</summary>
    public event Action<int, double>? ItemsUpdatedEvent;

    /// <summary>Lets a listener change what will be shown.</summary>
    public event ItemOverride? ItemUpdatedEventOverride;

    /// <summary>A change is to be shown.</summary>
    public event ItemShown? ItemUpdatedEventEnd;

    public static bool delayEffects => tempStack.Count > 0;

    /// <summary>Keeps back what is to be shown from now on, so that it can be shown later in one go.</summary>
    public static void EffectDelayBegin()
    {
        var stack = new EffectStack();
        tempStack.Add(stack);
        Delay.CallIn(() =>
        {
            if (tempStack.Remove(stack))
                EffectDelayExecute(stack, -1);
        }, LongestDelay);
    }

    /// <summary>Ends the newest delay and hands over what it kept back.</summary>
    public static EffectStack EffectDelayEnd()
    {
        if (tempStack.Count == 0)
            return new();
        var stack = tempStack[^1];
        tempStack.RemoveAt(tempStack.Count - 1);
        return stack;
    }

    /// <summary>Shows what a delay kept back, after some seconds or at once.</summary>
    public static void EffectDelayExecute(EffectStack stack, float delay)
    {
        // The inventory itself is switched off during a visit, where gifts are found.
        if (delay > 0)
            Player.Current.CallTimeout(() => Current.Play(stack), delay);
        else
            Current.Play(stack);
    }

    public void EffectPlay(int id, double count, SceneObject? source, DisplayType display, bool isFirst) =>
        ItemUpdatedEventEnd?.Invoke(id, count, source, display, isFirst);

    void Play(EffectStack stack)
    {
        foreach (var change in stack)
            EffectPlay(change.ID, change.Count, change.Object, change.Type, change.IsFirstItem);
    }

    void OnItemsUpdate(int id, double count, SceneObject? source, DisplayType display, bool isFirst)
    {
        OnGlobalItemsUpdate?.Invoke(id, count, source);
        ItemsUpdatedEvent?.Invoke(id, count);
        ItemUpdatedEventOverride?.Invoke(ref id, ref count, ref source, ref display);
        if (delayEffects)
            tempStack[^1].Stack.Add(new(id, count, source, display, isFirst));
        else
            EffectPlay(id, count, source, display, isFirst);
    }

    /// <summary>A change that is to be shown later, perhaps elsewhere or in another way.</summary>
    public sealed record OnItemUpdateStack(int ID, double Count, SceneObject? Object, DisplayType Type, bool IsFirstItem)
    {
        /// <summary>Where the gain comes from.</summary>
        public SceneObject? Object { get; set; } = Object;
        public DisplayType Type { get; set; } = Type;
        public ItemData? Data => Item.Get(ID);
    }

    /// <summary>What one delay kept back, in the order in which it happened.</summary>
    public sealed class EffectStack : IEnumerable<OnItemUpdateStack>
    {
        public List<OnItemUpdateStack> Stack { get; } = [];

        public OnItemUpdateStack? this[int i] => Stack.Get(i);

        public IEnumerator<OnItemUpdateStack> GetEnumerator() => Stack.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
