namespace Tervik.World.Renewal;

/// <summary>Clears a part of the map for what a new version builds there. Whatever the player had there goes into storage.</summary>
public sealed class VCFreeArea : VCReactor
{
    /// <summary>The numbers of designers' entities that stay.</summary>
    [Designer] ushort[] stays = [];

    /// <summary>What isn't worth storing.</summary>
    [Designer] string[] destroyedCategories = [];

    /// <summary>What is cleared. Only its middle and its size count, not how it is turned.</summary>
    [Designer] public BoxCollider? Collider { get; set; }

    public ushort[] EntitiesToIgnore { get => field ??= Array.ConvertAll(stays, number => EntityID.GetValue(number, isDefault: true)); set; }
    public int[] CategoriesToDestroy { get => field ??= Array.ConvertAll(destroyedCategories, Database.GetCategoryHash); set; }

    /// <summary>Whether a place lies in the area or on its edge, at whatever height.</summary>
    public bool IsInside(Vector3 position) =>
        Collider.IsAlive() && position.IsInside(new Bounds(Transform.Position + Collider.Center, Collider.Size));

    protected override void OnVersionChanged(Player player)
    {
        var town = player.Entities()!;
        foreach (var entity in town.GetEntities(entity => !EntitiesToIgnore.Contains(entity.ID) && IsInside(entity.ViewObjectPosition)))
            if (CategoriesToDestroy.Contains(entity.EntityData.Category))
                entity.Destroy(isClearing: false, removeViewObject: true);
            else
                town.AddEntityInStorage(entity, forced: true);
    }
}
