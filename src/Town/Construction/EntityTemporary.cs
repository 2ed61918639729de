namespace Tervik.Town.Construction;

/// <summary>Something that is never saved.</summary>
public class EntityTemporary : EntityBase
{
    protected override void Init()
    {
        base.Init();
        IsTemporary = true;
    }
}
