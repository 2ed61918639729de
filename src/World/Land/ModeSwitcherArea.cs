namespace Tervik.SDK.World.Areas;

/// <summary>Gives something one look on open land and another before.</summary>
public sealed class ModeSwitcherArea : Component
{
    [Designer] public ModeSwitcher Switcher { get; set; } = null!;
    [Designer] public Area? Area { get; set; }

    public void OnUnlock(bool _b) => Switcher.Mode = _b ? 1 : 0;

    protected override void OnEnable() => Area?.OnUnlocked += OnUnlock;

    protected override void OnDisable() => Area?.OnUnlocked -= OnUnlock;
}
