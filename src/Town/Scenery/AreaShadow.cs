namespace Tervik.Town.Scenery;

/// <summary>Darkens what stands on land that isn't the player's yet.</summary>
public sealed class AreaShadow : Component, IEntityView
{
    static readonly Color ColorShadow = new(0.65f, 0.65f, 0.65f);

    /// <summary>Everything below when none are named.</summary>
    [Designer] Renderer[] Targets = [];

    /// <summary>The land, while it is locked.</summary>
    Area? owner;

    public void Init(EntityBase? entity, EntityData data)
    {
        if (entity == null || AreaManager.FindArea(entity.ViewObjectWorldPosition) is not { Unlocked: false } area)
            return;
        owner = area;
        if (Targets.Length == 0)
            Targets = [.. SceneObject.GetAllInChildren<Renderer>(withInactive: true)];
        Tint(ColorShadow);
        owner.OnUnlocked += OnUnlocked;
    }

    protected override void OnDestroy() => Leave();

    void OnUnlocked(bool isUnlocked)
    {
        if (!isUnlocked)
            return;
        Tint(Color.White);
        Leave();
    }

    void Leave()
    {
        owner?.OnUnlocked -= OnUnlocked;
        owner = null;
    }

    void Tint(Color color) => Array.ForEach(Targets, target => target.Color = color);
}
