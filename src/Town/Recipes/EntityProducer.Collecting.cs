namespace Tervik.SDK.Entities;

partial class EntityProducer
{
    /// <summary>Until the bubbles have burst, out of which the gains fly.</summary>
    const float BubbleTime = 0.4f;

    /// <summary>As long as gains may look where they came from.</summary>
    const float SourceTime = 2;

    /// <summary>Collects a product and all others of its kind, or everything if none is given. Without room for it the storage is offered for an upgrade.</summary>
    public virtual bool TryCollect(EntityDrop? drop)
    {
        if (!IsReady() || !OnTryCollect.Execute(this, ExGenericDelegates.FuncMode.Any, true))
            return false;
        var bubbles = PlacesOfProducts();
        var waiting = CountDrop();
        PlayerItems.EffectDelayBegin();
        // A nearly full storage takes a part, which the player has to see as well.
        if (!Claim(drop) && CountDrop() == waiting)
        {
            PlayerItems.EffectDelayEnd();
            return false;
        }
        GiveExtraDrop(this, Mode, ExtraDropData);
        var gains = PlayerItems.EffectDelayEnd();
        if (bubbles != null)
            Controller.Run(WaitAndDrop(gains, bubbles));
        else
            PlayFromBubbleNode(gains);
        Map.Pump();
        OnCollect?.Invoke(this);
        OnIdle?.Invoke(this);
        return true;
    }

    /// <summary>Out of which bubbles its products fly to the player, by item; null when they come out of itself.</summary>
    protected virtual Dictionary<int, Vector3>? PlacesOfProducts() => null;

    /// <summary>Shows gains as they come out of the bubbles that were over the producer.</summary>
    /// <param name="bubbles">Where they were, by item.</param>
    protected virtual IEnumerator WaitAndDrop(PlayerItems.EffectStack gains, Dictionary<int, Vector3> bubbles)
    {
        yield return Wait.Seconds(BubbleTime);
        if (BubbleNode is not { } node)
        {
            PlayerItems.EffectDelayExecute(gains, -1);
            yield break;
        }
        var sources = new Dictionary<int, SceneObject>();
        foreach (var gain in gains)
            if (gain.Data != null)
                gain.Object = bubbles.TryGetValue(gain.ID, out var place) ? SourceAt(gain.ID, place) : node.SceneObject;
        PlayerItems.EffectDelayExecute(gains, -1);
        yield return Wait.Seconds(SourceTime);
        foreach (var source in sources.Values)
            source.Destroy();

        SceneObject SourceAt(int id, Vector3 place)
        {
            if (sources.TryGetValue(id, out var source))
                return source;
            sources.Add(id, source = new("Gain", Controller.Transform));
            source.Transform.Position = place;
            return source;
        }
    }

    double CountDrop() => jobs.GetDrop().Sum(drop => drop.Count);

    bool Claim(EntityDrop? drop) => drop != null
        ? jobs.ClaimDrop(drop, one: false, DisplayType.Drop, byType: true, putOnStore: true, ProcessMethod.Reject)
        : jobs.ClaimDropAll(onlyAll: true, null, DisplayType.Drop, ProcessMethod.Reject);

    /// <summary>Gives what a producer or an animal adds to its products.</summary>
    internal static void GiveExtraDrop(EntityBase giver, ExtraDropMode mode, int id)
    {
        var inventory = giver.Player.Items()!;
        if (mode == ExtraDropMode.Item)
        {
            if (Item.Get(id) != null)
                inventory.AddItem(id, 1, giver.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Drop);
            return;
        }
        if (TaskDatabase.Instance?[id] is not { } generator || giver.Player.Tasks()?.AddQuest(generator) is not { } order)
            return;
        inventory.AddItems(order.Tasks, giver.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Drop);
        inventory.AddItems(order.Rewards, giver.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Drop);
    }

    void PlayFromBubbleNode(PlayerItems.EffectStack gains)
    {
        if (BubbleNode is { } node)
            foreach (var gain in gains)
                gain.Object = node.SceneObject;
        PlayerItems.EffectDelayExecute(gains, -1);
    }
}
