using Tervik.SDK;
using Tervik.SDK.Localisation;
using Tervik.SDK.Pooling;

namespace Tervik.Town;

/// <summary>Prepares a run, with or without a window.</summary>
public static class Beginning
{
    /// <summary>Lists what happens around the first scene. The order counts.</summary>
    public static void ListHooks()
    {
        StartUp.BeforeFirstScene.AddRange([Language.Init, EffectsImplementation.Init]);
        StartUp.AfterFirstScene.AddRange([Statistics.SubscribeHandle, PlayerEvents.SubscribeEvents, GDC.CreateCheckObject]);
    }

    /// <summary>Goes on with what earlier runs of the program kept on this device, in its usual folder or another.</summary>
    public static void OpenStorage(string? folder)
    {
        DataFolder.Path = folder ?? DataFolder.Usual("Town");
        Preferences.Open(new FileStore(Path.Combine(DataFolder.Path, "preferences")));
    }
}
