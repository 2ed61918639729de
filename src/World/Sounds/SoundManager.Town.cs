/*
 * Plays sounds for what happens in the town: items gained or spent, production begun, finished or
 * collected, and updates of the storage. ListenToTown hooks the item and storage events at once,
 * but the production events follow when PlayerEntities.OnLoaded comes. The item and production
 * handlers go through an array set by designers and play the matches, so two entries for the same
 * item both sound. The events are static and would keep a destroyed manager reachable, hence
 * StopListening undoes the subscriptions.
 */
namespace Tervik.World.Sounds;

partial class SoundManager
{
    /// <summary>A sound for gains or losses of an item.</summary>
    public sealed class ItemSound
    {
        [Designer] public ItemData Item { get; set; } = null!;
        [Designer(Names = typeof(AudioClip))] public string SoundID { get; set; } = "";
    }

    /// <summary>A sound for the work of a kind of building.</summary>
    public sealed class EntitySound
    {
        [Designer] public EntityData Entity { get; set; } = null!;
        [Designer(Names = typeof(AudioClip))] public string SoundID { get; set; } = "";
    }

    [Designer] ItemSound[] soundsOnGet = [];
    [Designer] ItemSound[] soundsOnSpend = [];
    [Designer] EntitySound[] soundsOnStart = [];
    [Designer] EntitySound[] soundsOnEnd = [];
    [Designer] EntitySound[] soundsOnCollect = [];

    void ListenToTown()
    {
        PlayerItems.ItemUpdatedEventEndGlobal += OnItemUpdate;
        PlayerItems.Storage.OnStorageUpdate += OnStorageUpdate;
        PlayerEntities.OnLoaded += EntitiesController_OnLoaded;
    }

    /// <summary>
    /// May run before OnLoaded has come: removing a handler that was never added does nothing.
    /// </summary>
    void StopListening()
    {
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItemUpdate;
        PlayerItems.Storage.OnStorageUpdate -= OnStorageUpdate;
        PlayerEntities.OnLoaded -= EntitiesController_OnLoaded;
        ComponentJobQueueData.OnGlobalProduceBegin -= OnProduceBegin;
        ComponentJobQueueData.OnGlobalProduceFinish -= OnProduceFinish;
        ComponentJobQueueData.OnGlobalDropClaimed -= OnProduceCollect;
    }

    /// <summary>What was finished while the game was closed is no news.</summary>
    void EntitiesController_OnLoaded(PlayerEntities entities)
    {
        // Taken off first, so that a second load does not add the production handlers again and
        // double their sounds.
        PlayerEntities.OnLoaded -= EntitiesController_OnLoaded;
        ComponentJobQueueData.OnGlobalProduceBegin += OnProduceBegin;
        ComponentJobQueueData.OnGlobalProduceFinish += OnProduceFinish;
        ComponentJobQueueData.OnGlobalDropClaimed += OnProduceCollect;
    }

    void OnItemUpdate(Player player, int id, double count, SceneObject? source, DisplayType type, bool isFirstTime)
    {
        if (!sfx || !player.IsCurrent() || !player.Loaded || count == 0)
            return;
        // The sign chooses the list: a count of 5 plays from soundsOnGet, one of -5 from
        // soundsOnSpend.
        foreach (var sound in count > 0 ? soundsOnGet : soundsOnSpend)
            if (sound.Item.ID == id)
                Sound.Play(sound.SoundID);
    }

    void OnProduceBegin(ComponentJobQueueData data, EntityJob job) => Play(soundsOnStart, data);

    void OnProduceFinish(ComponentJobQueueData data, EntityJob job) => Play(soundsOnEnd, data);

    void OnProduceCollect(ComponentJobQueueData data, EntityDrop drop) => Play(soundsOnCollect, data);

    static void Play(EntitySound[] sounds, ComponentJobQueueData data)
    {
        // The sound is placed at the building's view, so without one nothing is played.
        if (data.Entity.ViewObjectTransform is not { } view)
            return;
        foreach (var sound in sounds)
            if (sound.Entity == data.Entity.EntityData)
                Sound.Play(sound.SoundID, view);
    }

    void OnStorageUpdate(PlayerItems.Storage storage, SceneObject? mapObject) => Sound.Play(congrats);
}
