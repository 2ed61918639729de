namespace Tervik.Town.Debris;

/// <summary>Debris that is cleared in steps, each with a tool of its own, and looks different after each.</summary>
public sealed class EntityComplexCollectable : EntityCollectable, IEntityHidden
{
    /// <summary>One go.</summary>
    public sealed class ClearStep
    {
        /// <summary>The first one is the tool.</summary>
        [Designer] public ItemData[] ItemRequired { get; private set; } = [];
    }

    /// <summary>Seconds until the next look appears, while the tool is at work.</summary>
    const float StageDelay = 2;

    ModeSwitcher? liveModes;
    bool isLastStepTold;

    /// <summary>Whether it is out of sight at first.</summary>
    [Designer] bool isForcedHidden;

    static EntityComplexCollectable() => Statics.OnReset(() => OnLastStep = null);

    /// <summary>Nothing is left of one.</summary>
    public static event Action<EntityComplexCollectable>? OnLastStep;

    [Designer] public ClearStep[] ClearSteps { get; private set; } = [];

    /// <summary>Whether every go leads to the next look, and the last one to its end. Otherwise others decide.</summary>
    [Designer] public bool AutoAdvanceStages { get; private set; } = true;

    public override ItemData? ItemRequired => ExList.Get(ClearSteps, LivesMax - Lives)?.ItemRequired.FirstOrDefault();

    public bool IsForcedHidden
    {
        get => CurrentEntityState == EntityState.BROKEN;
        set
        {
            if (value == IsForcedHidden)
                return;
            CurrentEntityState = value ? EntityState.BROKEN : EntityState.NONE;
            if (value)
                ViewObjectDestroy();
            else
                ViewObjectCreate();
        }
    }

    public override void CollectLivesChange()
    {
        base.CollectLivesChange();
        if (AutoAdvanceStages)
            AdvanceStage();
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        isLastStepTold = Lives == 0;
    }

    protected override void Init()
    {
        IsForcedHidden = isForcedHidden;
        base.Init();
        Lives = LivesMax = (byte)ClearSteps.Length;
        GetData<ComponentMapObjectData>()!.IsDraggable = false;
        AutoDestroy = AutoAdvanceStages;
    }

    protected override SceneObject? ViewObjectInstantiate(EntityData definition) => IsForcedHidden ? null : base.ViewObjectInstantiate(definition);

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        liveModes = GetViewComponentInChildren<ModeSwitcher>();
        AdvanceStage();
    }

    protected override void OnViewDisable()
    {
        base.OnViewDisable();
        liveModes = null;
    }

    /// <summary>Others move it on with these states, which it never takes itself.</summary>
    protected override EntityState OnStateChanged(EntityState newState)
    {
        if (newState is not (EntityState.UPGRADE or EntityState.BUILD))
            return newState;
        if (newState == EntityState.UPGRADE)
            base.CollectLivesChange();
        AdvanceStage();
        return CurrentEntityState;
    }

    void AdvanceStage()
    {
        if (liveModes == null)
            return;
        var stage = LivesMax - Lives;
        if (Lives == 0 && !isLastStepTold)
        {
            isLastStepTold = true;
            OnLastStep?.Invoke(this);
        }
        if (Lives == 0 && liveModes.Mode == stage)
            Vanish();
        Delay.CallIn(() => liveModes.OrNull()?.Mode = stage, StageDelay);
    }
}
