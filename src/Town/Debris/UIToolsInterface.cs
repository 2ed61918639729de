namespace Tervik.Town.Debris;

/// <summary>A strip with tools that are used on several things in one go.</summary>
public abstract class UIToolsInterface : UIFeedBase
{
    /// <summary>The categories of what can be dealt with together.</summary>
    [Designer] string[] PossibleTargets = [];

    protected override void SetTargets(EntityBase entity)
    {
        var others = PossibleTargets.SelectMany(category => entity.Controller.GetEntities(Database.GetCategoryHash(category)));
        targets = [entity, .. others.Where(other => other != entity)];
    }

    protected override void AddInCollectedItem(EntityBase? entity)
    {
        if (!IsCollected)
            HidePanelAndItems();
        base.AddInCollectedItem(entity);
    }

    /// <summary>Buys a tool for each of the marked ones. Those that could not be used stay with the player.</summary>
    protected void BuyTools(int toolId, Predicate<EntityCollectable> use)
    {
        List<EntityCollectable> waiting = [.. TakeStartQueue().Cast<EntityCollectable>()];
        if (waiting.Count == 0)
            return;
        PayForQueue([new(toolId, waiting.Count)], () =>
        {
            var left = waiting.Count(one => one.IsDestroyed || !use(one));
            if (left > 0)
                PlayerItems.Current.AddItem(toolId, left, null, ProcessMethod.NoCheck, DisplayType.Normal);
        });
        StartQueueClear();
    }

    protected static bool Clear(EntityCollectable thing) => thing.Collect(forced: true) == CollectResult.Success;
}
