namespace Tervik.Town.Controls;

/// <summary>Closes a window that leaves the map open to the player as soon as he taps there, and does nothing else with that tap.</summary>
public sealed class MapTapCloser : Component
{
    /// <summary>Whether a tap on something goes on to that, as the window had nothing to do but to tell.</summary>
    [Designer] bool letsPass;

    protected override void OnEnable() => Map.IsClickTaken += Close;

    protected override void OnDisable() => Map.IsClickTaken -= Close;

    bool Close(Transform? target)
    {
        var window = Get<WindowBase>()!;
        if (!window.IsOpened)
            return false;
        window.Close();
        return !letsPass || target == null;
    }
}
