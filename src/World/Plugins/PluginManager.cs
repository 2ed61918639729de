namespace Tervik.SDK.Plugins;

/// <summary>Keeps the objects below it, which connect the game to services, asleep until the game has first loaded.</summary>
public sealed class PluginManager : Component
{
    public void ActivatePlugins() => SwitchAll(true);

    protected override void OnWake()
    {
        SwitchAll(false);
        Player.OnAfterLoaded += OnLoaded;
    }

    protected override void OnDestroy() => Player.OnAfterLoaded -= OnLoaded;

    void OnLoaded(Player player, bool firstLoad)
    {
        Player.OnAfterLoaded -= OnLoaded;
        ActivatePlugins();
    }

    void SwitchAll(bool isOn)
    {
        for (var i = Transform.Children.Count - 1; i >= 0; i--)
            Transform.Children[i].SceneObject.IsOn = isOn;
    }
}
