/*
 * Creates an entity in the current player's town on activation, waiting for the town to load if
 * necessary, and then queues a camera move to it. Deactivation cancels the waiting and, if so set,
 * destroys the entity.
 */
namespace Tervik.SDK;

/// <summary>Puts something into the town, once.</summary>
public sealed class BonusEntity : BonusAbility
{
    [Designer] EntityData entityData = null!;
    [Designer] Vector3 position;
    [Designer] bool destroyAfterDeactivation;

    protected override void OnActivate(JsonObject? data)
    {
        // Removed first, so that activating twice before loading doesn't leave two handlers.
        Player.OnAfterLoaded -= CreateAfterLoad;
        if (Player.Current.Loaded)
            Create();
        else
            Player.OnAfterLoaded += CreateAfterLoad;
    }

    protected override void OnDeactivate()
    {
        Player.OnAfterLoaded -= CreateAfterLoad;
        if (Player.Current.Loaded && destroyAfterDeactivation)
            PlayerEntities.Current.GetEntity(entityData)?.Destroy(isClearing: false, removeViewObject: true);
    }

    void CreateAfterLoad(Player player, bool firstLoad)
    {
        // The loading of another player's town leaves the handler waiting.
        if (!player.IsCurrent())
            return;
        Player.OnAfterLoaded -= CreateAfterLoad;
        Create();
    }

    void Create()
    {
        // An entity that is already there, for instance from an earlier session, is neither
        // doubled nor shown again.
        if (PlayerEntities.Current.GetEntity(entityData) != null || EntityBase.Create(entityData, position, controller: PlayerEntities.Current) is not { } entity)
            return;
        Delay.Queue.CallInQueue(entity, () => Show(entity), [new QueueConditionWindows()], Delay.Priority.Normal);
    }

    static void Show(EntityBase entity)
    {
        GameCamera.Instance.Show(entity.ViewObjectWorldPosition, 0, false);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close, _instant: false);
    }
}
