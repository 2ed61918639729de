namespace Tervik.Town;

/// <summary>Prepares a run, with or without a window, and opens its first scene.</summary>
public static class Beginning
{
    public const string FirstScene = "boot";

    /// <summary>A game that was just closed may still be saving.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    /// <summary>Goes on with what earlier runs of the program kept on this device, in this folder, which is this run's until the lock is released. Null while another window has it.</summary>
    public static FolderLock? OpenStorage(string folder)
    {
        DataFolder.Path = folder;
        if (FolderLock.Take(DataFolder.Path, patience) is not { } held)
            return null;
        Preferences.Open(new FileStore(Path.Combine(DataFolder.Path, "preferences")));
        if (!held.IsWritable)
            Preferences.ReportFailure();
        return held;
    }

    /// <summary>Starts the game with content that is open already.</summary>
    public static void Start(string scene = FirstScene)
    {
        ListHooks();
        StartUp.Run(StartUp.BeforeFirstScene);
        Assets.Get<SceneTemplate>(scene).Load().Finish();
        StartUp.Run(StartUp.AfterFirstScene);
    }

    /// <summary>What happens around the first scene. The order counts.</summary>
    static void ListHooks()
    {
        StartUp.BeforeFirstScene.AddRange(
        [
            Language.Init,
            EffectsImplementation.Init,
            Sound.Listen,
            VIP.Init,
            SafetyZones.Init,
            ComponentMapObject.InitSizes,
            Misplacements.Watch,
            AnimalPlaces.Init,
            SaveWarning.Watch,
            AreaSelectionGUI.Init,
            ExQueueConditions.InitDefaults,
        ]);
        StartUp.AfterFirstScene.AddRange(
        [
            Statistics.SubscribeHandle,
            PlayerEvents.SubscribeEvents,
            BillingEvents.SubscribeEvents,
            AdEvents.SubscribeEvents,
            ShareEvents.SubscribeEvents,
            ProfileUploader.Init,
            GDC.CreateCheckObject,
            FactoryBubbleCreator.Init,
            AreaBubbleCreator.Init,
            CustomerBubbleCreator.Init,
            FindItems,
            ItemObject.InitSave,
        ]);
    }

    /// <summary>The hint about an item leads to where it is made.</summary>
    static void FindItems() => UIItemHint.ProducerShower = item => item.ShowProducerDefault(ExItems.ProducerType.Everything);
}
