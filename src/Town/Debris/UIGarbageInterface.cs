namespace Tervik.Town.Debris;

/// <summary>The strip with the tools that clear things away.</summary>
public sealed class UIGarbageInterface : UIFeedBase
{
    [Designer] bool IsQuestRequired;

    /// <summary>Until it has begun there is no panel.</summary>
    [Designer] QuestData? QuestRequired;

    /// <summary>Says so.</summary>
    [Designer] StringLocale OnBlockedMessage = new();

    /// <summary>The categories that can be cleared in the same go.</summary>
    [Designer] string[] PossibleTargets = [];

    /// <summary>Works on everything.</summary>
    [Designer] ItemData? multitool;

    public override bool Open(EntityBase entity)
    {
        if (!IsQuestRequired || Player.Current.Quests()!.IsPlayingOrComplete(QuestRequired))
            return base.Open(entity);
        SoaringText.Show(OnBlockedMessage.Text ?? "", 1);
        return false;
    }

    protected override void SetTargets(EntityBase entity)
    {
        if (((EntityCollectable)entity).ItemRequired == null)
            return;
        var others = PossibleTargets.SelectMany(category => entity.Controller.GetEntities(Database.GetCategoryHash(category)));
        targets = [entity, .. others.Where(other => other != entity)];
    }

    protected override void SetUIInfo(FeedUIResult info)
    {
        info.Receipes = [new(((EntityCollectable)target!).ItemRequired!)];
        info.HideHighLevelItems = false;
        AddBonusToRecipes(info, multitool);
    }

    protected override void AddInCollectedItem(EntityBase? entity)
    {
        if (!IsCollected)
            HidePanelAndItems();
        base.AddInCollectedItem(entity);
    }

    protected override bool DragHandle(SceneObject hitObject, int recipeId)
    {
        // The first one is the one that was tapped.
        if (CheckGarbage(hitObject, recipeId) is not { } garbage || !IsCollected && garbage != target)
            return false;
        AddInCollectedItem(garbage);
        var tool = Item.Get(recipeId);
        if (garbage.Collect(forced: false, tool) == CollectResult.RequiredItemError)
            StartQueueAdd(garbage, tool?.Icon ?? garbage.ItemRequired?.Icon);
        return true;
    }

    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        if (HasStartQueue)
        {
            var waiting = TakeStartQueue().Cast<EntityCollectable>().ToList();
            PayForQueue([new(recipeId, waiting.Count)], () => Clear(waiting, recipeId));
            StartQueueClear();
        }
        base.OnRecipeDragEnd(recipeId, isCanceled);
    }

    EntityCollectable? CheckGarbage(SceneObject hitObject, int itemId) =>
        EntityOf(hitObject) is EntityCollectable { IsCollectable: true } garbage && targets!.Contains(garbage)
        && !IsInCollectedItem(garbage) && (itemId == garbage.ItemRequired?.ID || itemId == multitool?.ID) ? garbage : null;

    /// <summary>What could not be used of the bought tools stays with the player.</summary>
    static void Clear(List<EntityCollectable> paid, int toolId)
    {
        var left = paid.Count(garbage => garbage.IsDestroyed || garbage.Collect(forced: true) != CollectResult.Success);
        if (left > 0)
            PlayerItems.Current.AddItem(toolId, left, null, ProcessMethod.NoCheck, DisplayType.Normal);
    }
}
