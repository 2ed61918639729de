namespace Tervik.World.Renewal;

/// <summary>Moves designers' entities to the nearest free place when a new version has put something else in theirs.</summary>
public sealed class VCRepositionEntities : VCReactor<VCRepositionEntities.VersionUpdateInfo>
{
    /// <summary>How many rings of cells are searched for a free place.</summary>
    const int SearchRadius = 50;

    static readonly List<(Player Player, VersionUpdateInfo Pack)> due = [];

    static VCRepositionEntities() => Statics.OnReset(due.Clear);

    public sealed class VersionUpdateInfo : ChosenEntities
    {
        internal List<EntityBase> Find(PlayerEntities town) => [.. FindByCategory(town), .. FindByDefinition(town)];
    }

    /// <summary>Gives an entity another place if its own is taken.</summary>
    public static void ResetEnt(EntityBase entity)
    {
        if (!entity.IsDefault || entity.GetData<ComponentMapObjectData>() is not { IsClickable: true } data)
            return;
        entity.ViewObjectCreate();
        if (data.mapObject.OrNull() is not { } mapObject || Map.CheckFreeSpace(mapObject, entity.ViewObjectWorldPosition))
            return;
        if (!Map.FindFreeSpace(mapObject, entity.ViewObjectWorldPosition, out var place, SearchRadius))
            return;
        entity.ViewObjectWorldPosition = place;
        mapObject.ApplyToMap();
    }

    /// <summary>Whether a place is free shows only when everything stands on the map.</summary>
    protected override void ApplyPack(Player player, VersionUpdateInfo pack)
    {
        due.Add((player, pack));
        PlayerEntities.OnLoaded -= RepositionOnLoad;
        if (PlayerEntities.Loading)
            PlayerEntities.OnLoaded += RepositionOnLoad;
        else
            RepositionOnLoad(player.Entities()!);
    }

    static void RepositionOnLoad(PlayerEntities loaded)
    {
        PlayerEntities.OnLoaded -= RepositionOnLoad;
        foreach (var (player, pack) in due)
        {
            var town = player.Entities()!;
            foreach (var entity in town.GetEntities().ToList())
            {
                entity.ViewObjectCreate();
                entity.GetData<ComponentMapObjectData>()?.mapObject.OrNull()?.RequestColliders();
            }
            pack.Find(town).ForEach(ResetEnt);
        }
        due.Clear();
    }
}
