namespace Tervik.SDK.Tutorial;

/// <summary>A script: a list of stages that are played one after the other.</summary>
public abstract class TutorialBase : Component, ITutorialStageController
{
    int stageIndex = -1;
    bool isPlaying, isWeak;

    static TutorialBase() => Statics.OnReset(() =>
    {
        Active.Clear();
        (OnGlobalStartEvent, OnGlobalStopEvent, OnGlobalContinueEvent, OnGlobalStageBegin, OnGlobalStageEnd) = (null, null, null, null, null);
    });

    protected TutorialBase()
    {
        OnStartEvent += _ =>
        {
            Active.Add(this);
            OnGlobalStartEvent.Execute(this);
        };
        OnStopEvent += _ =>
        {
            Active.Remove(this);
            OnGlobalStopEvent.Execute(this);
        };
    }

    /// <summary>What has started and not stopped yet, in that order.</summary>
    public static List<TutorialBase> Active { get; } = new(5);

    public static event Action<TutorialBase>? OnGlobalStartEvent;
    public static event Action<TutorialBase>? OnGlobalStopEvent;

    /// <summary>Another stage is due; the number tells which.</summary>
    public static event Action<TutorialBase, int>? OnGlobalContinueEvent;

    /// <summary>The first stage begins. For the others there is <see cref="TutorialStage.OnStageBegin"/>.</summary>
    public static event Action<TutorialBase, TutorialStage>? OnGlobalStageBegin;
    public static event Action<TutorialBase, TutorialStage>? OnGlobalStageEnd;

    public event Action<ITutorialStageController>? OnStartEvent;
    public event Action<ITutorialStageController>? OnStopEvent;

    /// <summary>The script has ended, whether it stopped, broke off or was destroyed.</summary>
    public event Action<ITutorialStageController>? OnOver;

    [Designer] public List<TutorialStage> Stages { get; set; } = [];

    public virtual bool IsWeak { get => isWeak; set => isWeak = value; }

    public ITutorialStageController Root => this;
    public object TargetsKey => this;
    public List<EntityBase> Targets { get; } = [];
    public List<SceneObject> UITargets { get; } = [];
    public List<Func<bool>> Conditions => field ??= [];
    public TutorialStage? currentStage => Stage;

    /// <summary>The stage being played; null for none or one that isn't in the list.</summary>
    public TutorialStage? Stage
    {
        get => Stages.Get(stageIndex);
        set => stageIndex = value == null ? -1 : Stages.IndexOf(value);
    }

    /// <summary>Tells the scripts of one kind apart in the names of what belongs to them.</summary>
    protected internal virtual string InstancePrefix => SceneObject.Name[..Math.Min(4, SceneObject.Name.Length)];

    public virtual bool IsPlaying() => isPlaying;

    public Transform GetNode() => Transform;

    public List<ITutorialStage> GetStages() => [.. Stages];

    public int GetCost() => Stages.Cost();

    public void RefreshLinks() => Stages.Link(this);

    public void Begin()
    {
        if (Stages.Count == 0 || IsPlaying())
        {
            OnStopEvent.Execute(this);
            return;
        }
        (isPlaying, isWeak) = (true, false);
        Targets.Clear();
        OnBegin();
        stageIndex = 0;
        if (Stage is not { } first)
        {
            Stop();
            return;
        }
        OnGlobalStageBegin.Execute(this, first);
        first.StageBegin();
    }

    public void TryContinue()
    {
        // A script waits while the player visits somebody.
        if (Stage is not { IsComplete: true } || Player.Active != Player.Current)
            return;
        EndStage();
        stageIndex++;
        OnGlobalContinueEvent.Execute(this, stageIndex);
        if (Stage is { } next)
            next.StageBegin();
        else
            Stop();
    }

    public void StateChange(TutorialStage? stage)
    {
        EndStage();
        Stage = stage;
        Stages.ResetAfter(stageIndex);
        if (Stage is { } next)
            next.StageBegin();
        else
            Stop();
    }

    public void Stop()
    {
        if (!IsPlaying())
            return;
        Leave();
        OnStop();
    }

    /// <summary>Stops without a word to anybody.</summary>
    public void Break()
    {
        if (!IsPlaying())
            return;
        IsWeak = true;
        Leave();
    }

    /// <summary>Stops without telling who listens here, and removes the object.</summary>
    public new void Destroy()
    {
        OnStopEvent = null;
        Stop();
        Active.Remove(this);
        SceneObject.Destroy();
    }

    protected virtual void OnBegin() => OnStartEvent.Execute(this);

    protected virtual void OnStop()
    {
        FloatingGUI.SetActive();
        FloatingGUI.Hide(this);
        OnStopEvent.Execute(this);
    }

    /// <summary>Before any stage is switched on, since stages may ask for their root then.</summary>
    protected override void OnWake() => RefreshLinks();

    protected override void OnEnable() => RefreshLinks();

    protected override void OnDestroy()
    {
        Active.Remove(this);
        TellOver();
    }

    void Leave()
    {
        EndStage();
        Stage = null;
        IsWeak = false;
        isPlaying = false;
        TellOver();
    }

    void TellOver()
    {
        GameCamera.Disallow(this);
        GameCamera.Unblock(this);
        OnOver.Execute(this);
    }

    void EndStage()
    {
        if (Stage is not { } stage)
            return;
        OnGlobalStageEnd.Execute(this, stage);
        stage.StageEnd();
    }
}
