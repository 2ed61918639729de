namespace Tervik.SDK.Players;

/// <summary>Applies the packs of changes for all versions that a saved game skipped.</summary>
public abstract class VCReactor<TPack> : Component where TPack : VCPackBase
{
    [Designer] public TPack[] Packs { get; set; } = [];

    protected override void OnEnable() => Player.OnVersionChanged += CallVersionChanged;

    protected override void OnDisable() => Player.OnVersionChanged -= CallVersionChanged;

    /// <summary>Runs before the packs.</summary>
    protected virtual void OnVersionChanged() { }

    protected virtual void ApplyPack(Player player, TPack pack) { }

    void CallVersionChanged(Player player, GameVersion oldVersion)
    {
        OnVersionChanged();
        foreach (var pack in Packs)
            if (player.VersionLoaded < pack.UpdateTo && GameVersion.Current >= pack.UpdateTo)
                ApplyPack(player, pack);
    }
}
