namespace Tervik.Town.Controls;

/// <summary>Closes a window that leaves the map open to the player as soon as he taps there. On bare ground the tap does nothing else.</summary>
public sealed class MapTapCloser : Component
{
    protected override void OnEnable() => Map.IsClickTaken += Close;

    protected override void OnDisable() => Map.IsClickTaken -= Close;

    bool Close(Transform? target)
    {
        var window = Get<WindowBase>()!;
        if (!window.IsOpened)
            return false;
        window.Close();
        return target == null;
    }
}
