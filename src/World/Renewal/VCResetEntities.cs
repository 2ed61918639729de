namespace Tervik.World.Renewal;

/// <summary>Puts designers' entities back to where a new version wants them.</summary>
public sealed class VCResetEntities : VCReactor<VCResetEntities.VersionUpdateInfo>
{
    public sealed class VersionUpdateInfo : ChosenEntities
    {
        /// <summary>Whether the definitions count, or else the categories.</summary>
        [Designer] public bool mode { get; set; } = true;

        internal List<EntityBase> Find(PlayerEntities town) => mode ? FindByDefinition(town) : FindByCategory(town);
    }

    public static void ResetEnt(EntityBase entity)
    {
        if (entity is { IsDefault: true, Defaults: { } designed })
            entity.ViewObjectPosition = designed.Position;
    }

    protected override void ApplyPack(Player player, VersionUpdateInfo pack) => pack.Find(player.Entities()!).ForEach(ResetEnt);
}
