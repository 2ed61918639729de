namespace Tervik.Town.Debris;

/// <summary>Gives a collectable another look after each go.</summary>
public sealed class EntityCollectableView : ViewOf<EntityCollectable>
{
    SceneObject? activePrefab, activeInstance;

    /// <summary>Where the look stands; the object itself when not given.</summary>
    [Designer] Transform? Parent;

    /// <summary>By how many lives are lost. The last one stays.</summary>
    [Designer] SceneObject?[] Prefabs = [];

    public void UpdatePrefab()
    {
        SetPrefab(Owner!.LivesMax - Owner.Lives);
        Effects.Play((Parent ?? Transform).Position, "Puff");
    }

    protected override void Listen(EntityCollectable owner)
    {
        owner.OnCollecAnimationComplete += UpdatePrefab;
        SetPrefab(owner.LivesMax - owner.Lives);
    }

    protected override void Ignore(EntityCollectable owner) => owner.OnCollecAnimationComplete -= UpdatePrefab;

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
