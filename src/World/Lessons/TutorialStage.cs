using System.Reflection;

namespace Tervik.SDK.Tutorial;

/// <summary>
/// One step of a script: it does something or waits for something, and then says <see cref="Complete"/>.
/// Content names the kind by its class.
/// </summary>
public abstract class TutorialStage : Component, ITutorialStage
{
    [Designer] string customName = "";
    bool isComplete;

    static TutorialStage() => Statics.OnReset(() => OnStageBegin = null);

    /// <summary>Any stage begins.</summary>
    public static event Action<TutorialStage>? OnStageBegin;

    /// <summary>What plays this stage; null until it is part of something.</summary>
    public ITutorialStageController Owner { get; set; } = null!;

    public virtual bool IsComplete => isComplete;
    public bool IsPlaying { get; private set; }

    public virtual ITutorialStageController Root => Owner?.Root!;
    public virtual object TargetsKey => Owner?.TargetsKey!;
    public virtual List<EntityBase> Targets => Owner?.Targets!;
    public virtual List<SceneObject> UITargets => Owner?.UITargets!;

    /// <summary>The designer's name for this stage, else that of its kind.</summary>
    public string name
    {
        get => customName != "" ? customName : Autoname();
        set => customName = value;
    }

    public abstract int GetCost();

    public virtual void ResetComplete() => isComplete = false;

    /// <summary>Called by what plays the stage when its turn comes, perhaps not for the first time.</summary>
    public void StageBegin()
    {
        isComplete = false;
        IsPlaying = true;
        OnStageBegin.Execute(this);
        try
        {
            Begin();
        }
        catch (Exception error)
        {
            // One stage that fails doesn't end the story.
            Log.Exception(error, $"{Root}, {name}");
            Complete();
        }
    }

    /// <summary>Called when its turn is over, whether or not it completed or even began.</summary>
    public void StageEnd()
    {
        isComplete = true;
        IsPlaying = false;
        Tutorials.OnUpdate -= StageUpdate;
        End();
    }

    /// <summary>The stage is done. Said twice it counts once.</summary>
    public void Complete()
    {
        if (IsComplete)
            return;
        isComplete = true;
        if (Owner != null || FindOwner())
            LetOwnerContinue();
    }

    /// <summary>Done from now on, but the script goes on only after some seconds, or with a negative number in the next frame.</summary>
    public void CompleteDelayed(float seconds)
    {
        if (!IsComplete && Player.Current is { IsActive: true } player)
            player.Run(CompleteAfter(seconds));
    }

    public string GetDefaultName() => Autoname();

    /// <summary>The first target of this class.</summary>
    public T? GetTarget<T>() where T : class => GetTargets<T>().FirstOrDefault();

    /// <summary>The targets of this class, as they are when the answer is walked through.</summary>
    public IEnumerable<T> GetTargets<T>() where T : class
    {
        foreach (var target in Targets ?? [])
            if (target is T match)
                yield return match;
    }

    /// <summary>The things for which the targets stand: what is seen of the entities, and then the others.</summary>
    public IEnumerable<SceneObject> GetTargetObjects() =>
        [.. Targets.Where(target => target.IsAlive()).Select(target => target.ViewGameObject).Concat(UITargets).Where(thing => thing.IsAlive())!];

    /// <summary>Removes the stage at once.</summary>
    public new virtual void Destroy() => DestroyNow();

    /// <summary>Does the stage's work, or subscribes to what it waits for.</summary>
    protected virtual void Begin() { }

    /// <summary>Once a frame after <see cref="EnableUpdate"/>, until the stage ends.</summary>
    protected virtual void StageUpdate() { }

    /// <summary>Takes back what <see cref="Begin"/> set up, if it ever ran.</summary>
    protected virtual void End() { }

    /// <summary>The name of this kind of stage, usually with what it acts on.</summary>
    protected virtual string Autoname()
    {
        var path = GetType().GetCustomAttribute<StageNameAttribute>()?.Path ?? "";
        return path[(path.LastIndexOf('/') + 1)..];
    }

    /// <summary>Tells the designer what is wrong, and where.</summary>
    protected void Warn(string what) => Log.Warning($"{Root}, {name}: {what}");

    protected void EnableUpdate()
    {
        Tutorials.OnUpdate -= StageUpdate;
        Tutorials.OnUpdate += StageUpdate;
    }

    bool FindOwner()
    {
        Log.Error($"Owner is not assigned: {name}");
        Owner = SceneObject.GetAll<ITutorialStageController>().FirstOrDefault(controller => controller.GetStages().Contains(this))!;
        if (Owner == null)
            Log.Error("Owner not found in components!");
        return Owner != null;
    }

    IEnumerator CompleteAfter(float seconds)
    {
        isComplete = true;
        yield return seconds < 0 ? null : Wait.Seconds(seconds);
        // Meanwhile the script may have gone elsewhere, or begun the stage anew.
        if (isComplete && Owner != null)
            LetOwnerContinue();
    }

    void LetOwnerContinue()
    {
        if (Owner.currentStage is not { } current || current == this)
            Owner.TryContinue();
    }
}
