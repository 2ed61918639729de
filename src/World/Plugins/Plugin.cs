namespace Tervik.SDK.Plugins;

/// <summary>Removes its object on platforms for which it isn't meant.</summary>
public sealed class Plugin : Component
{
    [Designer] List<PlatformType> platforms = [];

    protected override void OnWake()
    {
        if (platforms.Contains(CurrentBundle.platform))
            return;
        SceneObject.IsOn = false;
        SceneObject.Destroy();
    }
}
