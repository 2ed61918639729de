/*
 * Completes a quest when a storage is extended. While the quest listens, each storage update is
 * checked against the wanted name and level, and the first that fits calls Done. A quest whose
 * level is already reached is abandoned through ShouldAbandon instead.
 */
namespace Tervik.Town.Storages;

/// <summary>Asks the player to enlarge a storage, perhaps up to a level.</summary>
[StageName("Quests/ExtendStorage")]
public sealed class QuestLogicExtendStorage : QuestLogicDeed
{
    /// <summary>The building.</summary>
    [Designer] public EntityData? StorageEntity { get; private set; }

    /// <summary>Below 1 any is enough.</summary>
    [Designer] public int Level { get; private set; } = -1;

    /// <summary>The storage's name; "" for any.</summary>
    [Designer] public string StorageTag { get; private set; } = "";

    int CurrentLevel => PlayerItems.Current.GetStorage(StorageTag).StorageLevel;

    /// <summary>
    /// Only a quest with a level can be met beforehand; "any extension" has to happen while the
    /// quest runs.
    /// </summary>
    public override bool ShouldAbandon() => Level >= 1 && CurrentLevel >= Level;

    /// <summary>
    /// Without a level the objective is just met or not; with one it counts, such as 2 of 3.
    /// </summary>
    public override QuestActions.Objective GetObjectivesInfo() => Level < 1
        ? new(this, Language.Get("QuestExtendStorage"), StorageEntity?.Icon, IsMet())
        : new(this, Language.Get("QuestExtendStorage"), StorageEntity?.Icon, CurrentLevel, Level);

    public override void Show() =>
        GameCamera.Instance.ShowObject(PlayerEntities.Current.GetEntity(StorageEntity)?.ViewGameObject?.Transform, null, true, Vector3.Zero, true);

    protected override void Listen() => PlayerItems.Storage.OnStorageUpdate += OnExtended;

    protected override void StopListening() => PlayerItems.Storage.OnStorageUpdate -= OnExtended;

    void OnExtended(PlayerItems.Storage storage, SceneObject? source)
    {
        // Judges the storage that was updated. With Level 3, going from 1 to 2 does nothing and
        // from 2 to 3 finishes the quest; with -1 any update of a matching storage does.
        if ((StorageTag == "" || StorageTag == storage.StorageName) && (Level <= 0 || storage.StorageLevel >= Level))
            Done();
    }
}
