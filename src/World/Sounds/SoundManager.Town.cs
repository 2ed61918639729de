namespace Tervik.World.Sounds;

partial class SoundManager
{
    /// <summary>A sound for gains or losses of an item.</summary>
    public sealed class ItemSound
    {
        [Designer] public ItemData Item { get; set; } = null!;
        [Designer(Names = typeof(AudioClip))] public string SoundID { get; set; } = "";
    }

    [Designer] ItemSound[] soundsOnGet = [];
    [Designer] ItemSound[] soundsOnSpend = [];

    void ListenToTown()
    {
        PlayerItems.ItemUpdatedEventEndGlobal += OnItemUpdate;
        PlayerItems.Storage.OnStorageUpdate += OnStorageUpdate;
    }

    void StopListening()
    {
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItemUpdate;
        PlayerItems.Storage.OnStorageUpdate -= OnStorageUpdate;
    }

    void OnItemUpdate(Player player, int id, double count, SceneObject? source, DisplayType type, bool isFirstTime)
    {
        if (!sfx || !player.IsCurrent() || !player.Loaded || count == 0)
            return;
        foreach (var sound in count > 0 ? soundsOnGet : soundsOnSpend)
            if (sound.Item.ID == id)
                Sound.Play(sound.SoundID);
    }

    void OnStorageUpdate(PlayerItems.Storage storage, SceneObject? mapObject) => Sound.Play(congrats);
}
