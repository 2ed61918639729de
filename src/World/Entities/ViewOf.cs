namespace Tervik.SDK.Entities;

/// <summary>Shows something of an entity of one kind, and listens to it as long as it can be seen. In a preview or on a building site, where there is none, it rests.</summary>
public abstract class ViewOf<T> : Component, IEntityView where T : class
{
    public T? Owner { get; private set; }

    public void Init(EntityBase? entity, EntityData data)
    {
        Owner = entity as T;
        if (Owner != null)
            Listen(Owner);
    }

    /// <summary>Shows how it stands, and begins to listen.</summary>
    protected abstract void Listen(T owner);

    /// <summary>Drops whatever <see cref="Listen"/> has begun.</summary>
    protected abstract void Ignore(T owner);

    protected override void OnDestroy()
    {
        if (Owner != null)
            Ignore(Owner);
    }
}
