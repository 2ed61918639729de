namespace Tervik.World.Cutscenes;

/// <summary>
/// Sees to it that there are so many of something, and puts them in their place, those that existed too. Copies of a template stay until the script ends;
/// entities belong to the town.
/// </summary>
[StageName("Entities/Spawn")]
public sealed class TutorialActionSpawn : TutorialActionAtOnce
{
    public enum Option { Entity, SceneObject }

    static readonly RootScope<List<SceneObject>> SpawnPool = new((_, copies) =>
    {
        foreach (var copy in copies)
            if (copy.IsAlive())
                copy.Destroy();
    });

    [Designer] Option SpawnType { get; set; }

    /// <summary>Whether they become the targets.</summary>
    [Designer] bool SetTarget { get; set; }
    [Designer] EntityData? Entity { get; set; }
    [Designer] Template? Object { get; set; }
    [Designer] byte Count { get; set; } = 1;
    [Designer] Vector3 Position { get; set; }

    /// <summary>Whether the position is one of the world, wherever the town stands.</summary>
    [Designer] bool ForcePosition { get; set; }
    [Designer] bool SetState { get; set; }
    [Designer] EntityState State { get; set; }

    protected override void Act()
    {
        if (SetTarget)
        {
            Targets.Clear();
            UITargets.Clear();
        }
        if (SpawnType == Option.Entity)
            SpawnEntities();
        else if (SpawnType == Option.SceneObject)
            SpawnCopies();
        if (SetTarget)
            GameCamera.UpdateRestrictions(TargetsKey);
    }

    void SpawnEntities()
    {
        EntityBase[] existing = [.. PlayerEntities.Current.GetEntities(Entity)];
        for (var i = existing.Length; i < Count; i++)
            if (EntityBase.Create(Entity, Position) is { } made)
            {
                SetUp(made);
                made.ViewObjectCreate();
                Place(made);
            }
        foreach (var entity in existing)
        {
            entity.ViewObjectCreate(Position);
            SetUp(entity);
            Place(entity);
        }
    }

    void SetUp(EntityBase entity)
    {
        if (SetTarget)
            Targets.Add(entity);
        if (SetState)
            entity.CurrentEntityState = State;
    }

    void Place(EntityBase entity)
    {
        if (ForcePosition)
            entity.ViewObjectWorldPosition = Position;
    }

    void SpawnCopies()
    {
        var copies = SpawnPool.Open(Root, () => []);
        for (var i = 0; i < Count && Object != null; i++)
        {
            var copy = Object.Copy();
            copy.Transform.Position = Position;
            copies.Add(copy);
            if (SetTarget)
                UITargets.Add(copy);
        }
    }
}
