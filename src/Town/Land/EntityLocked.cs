namespace Tervik.Town.Land;

/// <summary>Something for levels that nobody can reach yet. It only says so.</summary>
public sealed class EntityLocked : EntityBase
{
    const float MessageTime = 1;

    public override JsonObject? Serialize() => null;

    protected override void Init()
    {
        base.Init();
        var map = GetData<ComponentMapObjectData>()!;
        map.IsDraggable = false;
        map.OnSelectFirst += _ =>
        {
            SoaringText.Show(Language.Get(SoaringText.needLevelKey, $"{PlayerExperience.Maxlevel + 1}"), MessageTime);
            return true;
        };
    }
}
