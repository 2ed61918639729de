namespace Tervik.SDK.Players;

/// <summary>Changes a saved game once, when it first comes to a version of the game.</summary>
public abstract class VCReactor : Component
{
    [Designer] public GameVersion TargetVersion { get; set; }

    protected override void OnEnable() => Player.OnVersionChanged += CallVersionChanged;

    protected override void OnDisable() => Player.OnVersionChanged -= CallVersionChanged;

    protected virtual void OnVersionChanged(Player player) { }

    void CallVersionChanged(Player player, GameVersion oldVersion)
    {
        if (oldVersion < TargetVersion && GameVersion.Current >= TargetVersion)
            OnVersionChanged(player);
    }
}
