namespace Tervik.Town.Scenery;

/// <summary>Stage property: only there for a story to move it about.</summary>
public abstract class EntityProp : EntityBase, TutorialActionMoveReactor
{
    public virtual void TutorialMoveBegin() { }

    public virtual void TutorialMoveEnd() { }
}

/// <summary>Covers a part of the view.</summary>
public sealed class EntityCameraMask : EntityProp;

/// <summary>Surfaces when its time has come.</summary>
public sealed class EntitySubmarine : EntityProp;
