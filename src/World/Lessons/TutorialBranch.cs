/*
 * Holds the stages of a branch, which is a stage to its owner and a controller to the stages
 * inside. How they play is up to the derived class: TutorialPrefab moves stageIndex from one to
 * the next, TutorialParallel begins them together and leaves currentStage null. Targets come from
 * the owner unless the branch keeps lists of its own.
 */
namespace Tervik.SDK.Tutorial;

/// <summary>A stage that plays stages of its own.</summary>
public abstract class TutorialBranch<T> : TutorialAction, ITutorialStageController where T : TutorialStage
{
    [Designer] bool privateTargetStorage;
    List<EntityBase>? targets;
    List<SceneObject>? uiTargets;

    public event Action<ITutorialStageController>? OnStartEvent;
    public event Action<ITutorialStageController>? OnStopEvent;

    [Designer] public List<T> Stages { get; set; } = [];

    public bool IsWeak
    {
        get => Owner?.IsWeak ?? false;
        set => Owner?.IsWeak = value;
    }

    public override object TargetsKey => targets != null ? this : base.TargetsKey;
    public override List<EntityBase> Targets => targets ?? base.Targets;
    public override List<SceneObject> UITargets => uiTargets ?? base.UITargets;
    public List<Func<bool>> Conditions => Owner?.Conditions!;

    public virtual TutorialStage? currentStage
    {
        get => Stages.Get(stageIndex);
        // Null, a stage of another type or one that isn't in Stages gives -1, which means that no
        // stage is current.
        protected set => stageIndex = value is T stage ? Stages.IndexOf(stage) : -1;
    }

    /// <summary>Whether the stages inside have targets of their own instead of sharing those of the sequence.</summary>
    public bool PrivateTargetStorage
    {
        get => privateTargetStorage;
        set
        {
            // Without this return, setting true twice would swap lists already filled for empty
            // ones.
            if (value == privateTargetStorage)
                return;
            privateTargetStorage = value;
            RefreshTargets();
        }
    }

    protected int stageIndex { get; set; }

    public override int GetCost() => Stages.Cost();

    public override void ResetComplete()
    {
        base.ResetComplete();
        Stages.ResetAfter(-1);
    }

    public void RefreshLinks() => Stages.Link(this, index => Log.Warning($"Removing NULL stage for {name} at position {index}"));

    public List<ITutorialStage> GetStages() => [.. Stages];

    public abstract void StateChange(TutorialStage? stage);

    /// <summary>
    /// Called by a stage that completes, but only if currentStage is null or that very stage.
    /// </summary>
    public abstract void TryContinue();

    /// <summary>Adds a new stage at a position, or behind the last one when there is no such position.</summary>
    public TutorialStage AddStage(Type type, int position)
    {
        var stage = (T)SceneObject.Add(type);
        stage.Owner = this;
        // With 3 stages, position 1 inserts before the second, while -1 and 3 are out of range and
        // append.
        Stages.Insert(Stages.IsInRange(position) ? position : Stages.Count, stage);
        return stage;
    }

    /// <inheritdoc cref="AddStage(Type, int)"/>
    public TStage AddStage<TStage>(int position) where TStage : T => (TStage)(TutorialStage)AddStage(typeof(TStage), position);

    public T? LastStage() => Stages.LastOrDefault();

    /// <summary>
    /// An unknown stage gives index -1, which the range check below turns into no action.
    /// </summary>
    public void RemoveStage(T stage) => RemoveStage(Stages.IndexOf(stage));

    public void RemoveStage(int position)
    {
        if (!Stages.IsInRange(position))
            return;
        var stage = Stages[position];
        Stages.RemoveAt(position);
        stage?.Destroy();
    }

    protected override void OnEnable()
    {
        RefreshLinks();
        // The designer's value sits in the field and doesn't pass through the property's setter,
        // so the lists are made here.
        if (privateTargetStorage)
            RefreshTargets();
    }

    protected void TellStart() => OnStartEvent.Execute(this);

    protected void TellStop() => OnStopEvent.Execute(this);

    /// <summary>Gives back to the player what stages took in the name of this branch.</summary>
    protected void ReleaseCamera()
    {
        GameCamera.Disallow(this);
        GameCamera.Unblock(this);
    }

    void RefreshTargets()
    {
        // Null lets Targets fall back to the owner's list; an empty list doesn't, so a private
        // branch starts with no targets.
        targets = privateTargetStorage ? [] : null;
        uiTargets = privateTargetStorage ? [] : null;
    }
}
