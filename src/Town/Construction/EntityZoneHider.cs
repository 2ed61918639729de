namespace Tervik.Town.Construction;

/// <summary>Covers a place that the player isn't to use yet.</summary>
public sealed class EntityZoneHider : EntityBase
{
    const byte ClickPriority = 5;

    /// <summary>Opens the place.</summary>
    public void Suicide(bool flag)
    {
        if (flag)
            Destroy(isClearing: false, removeViewObject: true);
    }

    protected override void Init()
    {
        base.Init();
        GetData<ComponentMapObjectData>()?.IsClickableSet(this, false, ClickPriority);
    }
}
