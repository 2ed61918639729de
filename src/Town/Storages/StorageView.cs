namespace Tervik.Town.Storages;

/// <summary>A storage building celebrates when it has been made larger.</summary>
public sealed class StorageView : Component, IEntityView
{
    EntityBase? owner;

    /// <summary>The storage that the building stands for.</summary>
    [Designer] string storageName = "";

    public void Init(EntityBase? entity, EntityData data) => owner = entity;

    protected override void OnWake() => PlayerItems.Storage.OnStorageUpdate += Storage_OnStorageUpdate;

    protected override void OnDestroy() => PlayerItems.Storage.OnStorageUpdate -= Storage_OnStorageUpdate;

    void Storage_OnStorageUpdate(PlayerItems.Storage storage, SceneObject? mapObject)
    {
        if (owner == null || storage.StorageName != storageName)
            return;
        owner.GetData<ComponentAnimatorData>()?.SwitchToState("level_up");
        Effects.Play(owner.ViewObjectWorldPosition, "Puff");
    }
}
