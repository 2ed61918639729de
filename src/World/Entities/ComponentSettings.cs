namespace Tervik.SDK.Entities;

/// <summary>What one kind of component has in common for all definitions of a category.</summary>
public abstract class ComponentSettings : Asset
{
    public ComponentController Owner { get; private set; } = null!;

    /// <summary>The ground that an entity covers at a place; null when it covers none.</summary>
    public virtual Bounds? GetGround(EntityData entity, Vector3 position, bool isFlipped) => null;

    /// <summary>Called when the controller takes the settings in.</summary>
    protected virtual void OnInit() { }

    internal void Init(ComponentController owner)
    {
        Owner = owner;
        OnInit();
    }

    public override string ToString() => Owner?.NameFull ?? Name;
}

/// <summary>Settings that know the class of their controller.</summary>
public abstract class ComponentSettings<TComponent> : ComponentSettings
    where TComponent : ComponentController
{
    public new TComponent Owner => (TComponent)base.Owner;
}
