namespace Tervik.SDK.World.Areas;

/// <summary>Something that belongs to an area.</summary>
public class AreaPrefab : Component
{
    [Designer] public Area? Owner { get; set; }

    public void Init(Area _owner)
    {
        Owner = _owner;
        Init();
    }

    public virtual void Init() { }
}
