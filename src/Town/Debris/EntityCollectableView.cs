namespace Tervik.Town.Debris;

/// <summary>Gives a collectable another look after each go.</summary>
public sealed class EntityCollectableView : Component, IEntityView
{
    EntityCollectable? owner;
    SceneObject? activePrefab, activeInstance;

    /// <summary>Where the look stands; the object itself when not given.</summary>
    [Designer] Transform? Parent;

    /// <summary>By how many lives are lost. The last one stays.</summary>
    [Designer] SceneObject?[] Prefabs = [];

    public void Init(EntityBase? entity, EntityData data)
    {
        owner = entity as EntityCollectable;
        if (owner == null)
            return;
        owner.OnCollecAnimationComplete += UpdatePrefab;
        SetPrefab(owner.LivesMax - owner.Lives);
    }

    public void UpdatePrefab()
    {
        SetPrefab(owner!.LivesMax - owner.Lives);
        Effects.Play((Parent ?? Transform).Position, "Puff");
    }

    protected override void OnDestroy()
    {
        owner?.OnCollecAnimationComplete -= UpdatePrefab;
        owner = null;
    }

    void SetPrefab(int index)
    {
        var prefab = ExList.GetClamped(Prefabs, index, null);
        if (prefab == activePrefab)
            return;
        activePrefab = prefab;
        activeInstance?.Destroy();
        activeInstance = prefab?.Copy(Parent ?? Transform);
        activeInstance?.Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
    }
}
