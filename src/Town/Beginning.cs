namespace Tervik.Town;

/// <summary>Prepares a run, with or without a window, and opens its first scene.</summary>
public static class Beginning
{
    public const string FirstScene = "boot";

    /// <summary>Goes on with what earlier runs of the program kept on this device, in its usual folder or another.</summary>
    public static void OpenStorage(string? folder)
    {
        DataFolder.Path = folder ?? DataFolder.Usual("Town");
        Preferences.Open(new FileStore(Path.Combine(DataFolder.Path, "preferences")));
    }

    /// <summary>Starts the game with content that is open already.</summary>
    public static void Start(string scene = FirstScene)
    {
        ListHooks();
        StartUp.Run(StartUp.BeforeFirstScene);
        Scenes.Load(scene).Finish();
        StartUp.Run(StartUp.AfterFirstScene);
    }

    /// <summary>What happens around the first scene. The order counts.</summary>
    static void ListHooks()
    {
        StartUp.BeforeFirstScene.AddRange([Language.Init, EffectsImplementation.Init, WaitForFreeScreen]);
        StartUp.AfterFirstScene.AddRange([Statistics.SubscribeHandle, PlayerEvents.SubscribeEvents, GDC.CreateCheckObject]);
    }

    /// <summary>What is queued, such as a window that opens by itself, never takes the screen from the player.</summary>
    static void WaitForFreeScreen() => Delay.Condition.Defaults.AddRange([new QueueConditionRestrictions(), new QueueConditionWindows()]);
}
