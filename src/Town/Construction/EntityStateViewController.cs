namespace Tervik.Town.Construction;

/// <summary>Gives a building a look for each of its states.</summary>
public sealed class EntityStateViewController : Component, IEntityView
{
    /// <summary>Its looks are named for the states.</summary>
    [Designer] ModeSwitcher? _modeSwitcher;

    /// <summary>Whether states without a look of their own have the first one.</summary>
    [Designer] bool useDefaultMode = true;

    EntityBase? owner;

    public bool ErrorModeSwitcher => _modeSwitcher == null;

    public void Init(EntityBase? entity, EntityData data)
    {
        if (entity == null)
            return;
        owner?.OnStateChangedEvent -= OnStateChanged;
        owner = entity;
        owner.OnStateChangedEvent += OnStateChanged;
    }

    protected override void OnDestroy() => owner?.OnStateChangedEvent -= OnStateChanged;

    void OnStateChanged(EntityBase entity, EntityState state)
    {
        if (_modeSwitcher != null && !_modeSwitcher.SetMode($"{state}") && useDefaultMode)
            _modeSwitcher.Mode = 0;
    }
}
