namespace Tervik.World.Cutscenes;

/// <summary>Plays a scene, in which things of the town may take the places of its dummies.</summary>
[StageName("Cutscene/Play")]
public sealed class TutorialActionPlayCutscene : TutorialAction
{
    /// <summary>A thing of the town in the scene, and how it was before.</summary>
    sealed record EntityInfo(EntityBase Entity, Transform? OriginalParent, SortingGroup? Sorting, int SortingOrder, Animator? Animator, AnimatorController? Controller);

    readonly List<EntityInfo> entititesUsed = [];

    /// <summary>What is playing.</summary>
    Director? realTarget;

    [Designer] Director? Target { get; set; }
    [Designer] bool WaitForComplete { get; set; } = true;

    /// <summary>Whether the scene is a template, of which a copy plays.</summary>
    [Designer] bool isAsset { get; set; }

    /// <summary>The path of the dummy for each target; "" for those that don't take part.</summary>
    [Designer] string[] EndTargetPositions { get; set; } = [];

    protected override void Begin()
    {
        // A scene that nobody waited for may still be playing.
        Cleanup();
        GameCamera.Instance.StopFollow();
        realTarget = isAsset ? Target?.SceneObject.Copy().Get<Director>() : Target;
        if (realTarget == null)
        {
            Warn("there is no scene to play");
            Complete();
            return;
        }
        Bind(realTarget);
        realTarget.Stopped += OnStopped;
        realTarget.Play();
        if (!WaitForComplete)
            Complete();
    }

    /// <summary>A scene that nobody waits for goes on after the stage.</summary>
    protected override void End()
    {
        if (WaitForComplete)
            Cleanup();
    }

    void OnStopped(Director director)
    {
        Complete();
        Cleanup();
    }

    void Cleanup()
    {
        if (realTarget is not { } director)
            return;
        realTarget = null;
        director.Stopped -= OnStopped;
        director.Stop();
        foreach (var actor in entititesUsed)
            Release(actor);
        entititesUsed.Clear();
        if (director != Target)
            director.SceneObject.Destroy();
    }

    /// <summary>Tracks find their objects by paths, so that whoever has a dummy's place and name acts for it.</summary>
    void Bind(Director director)
    {
        for (var i = 0; i < EndTargetPositions.Length && i < Targets.Count; i++)
            if (EndTargetPositions[i] is { Length: > 0 } path)
                Cast(Targets[i], director.SceneObject, path);
    }

    void Cast(EntityBase entity, SceneObject scene, string path)
    {
        if (scene.Find(path.Replace('\\', '/')) is not { } dummy || dummy == scene)
        {
            Log.Error($"Unable to find object at path {path}");
            return;
        }
        if (entity.ViewObjectCreate() is not { } view)
        {
            Log.Error($"Can't create view object for {entity}");
            return;
        }
        var (place, sorting, animator) = (view.Transform, view.GetInChildren<SortingGroup>(), view.GetInChildren<Animator>(withInactive: true));
        entititesUsed.Add(new(entity, place.Parent, sorting, sorting?.SortingOrder ?? 0, animator, animator?.Controller));
        place.SetParent(dummy.Transform.Parent);
        place.Position = dummy.Transform.Position;
        view.SceneObject.Name = dummy.Name;
        sorting?.SortingOrder = 0;
        animator?.Controller = null;
        dummy.DestroyNow();
    }

    /// <summary>It stays where the scene has left it.</summary>
    static void Release(EntityInfo actor)
    {
        if (!actor.Entity.IsAlive() || actor.Entity.ViewObject.OrNull() is not { } view)
            return;
        view.SceneObject.Name = actor.Entity.EntityData.Name;
        view.Transform.SetParent(actor.OriginalParent);
        actor.Sorting.OrNull()?.SortingOrder = actor.SortingOrder;
        actor.Animator.OrNull()?.Controller = actor.Controller;
    }
}
