namespace Tervik.Town.Workshops;

/// <summary>Closes a window that leaves the map open to the player as soon as he taps there. What he tapped may open it again.</summary>
public sealed class MapTapCloser : Component
{
    protected override void OnEnable() => Map.OnClick += Close;

    protected override void OnDisable() => Map.OnClick -= Close;

    void Close(Transform? target, bool areClicksAllowed)
    {
        if (areClicksAllowed)
            Get<WindowBase>()!.Close();
    }
}
