namespace Tervik.SDK.Entities;

/// <summary>Something that is there to be taken away, once or in several goes, perhaps with a tool.</summary>
public class EntityCollectable : EntityBase
{
    const float VanishTime = 0.8f;

    Routine? currentAnimation;

    static EntityCollectable() => Statics.OnReset(() => (OnCollect, OnCollectAnimation, OnCollected) = (null, null, null));

    /// <summary>Asked before every collect, with whether it costs no tool any more. All have to agree.</summary>
    public static event Func<EntityCollectable, bool, bool>? OnCollect;

    /// <summary>Makes the animation of a collect, in place of the collectable's own.</summary>
    public static event Func<EntityCollectable, IEnumerator?>? OnCollectAnimation;

    public static event Action<EntityCollectable>? OnCollected;

    public event Action? OnCollecAnimationComplete;

    /// <summary>The tool that one go takes, if any.</summary>
    [Designer] ItemData? itemRequired;

    /// <summary>How many goes it takes.</summary>
    [Designer(Min = 1)] byte livesMax = 1;

    /// <summary>Whether it vanishes with its last life.</summary>
    [Designer] public bool AutoDestroy { get; protected set; } = true;

    public byte LivesMax { get; protected set; }
    public byte Lives { get; protected set; }
    public virtual ItemData? ItemRequired { get; set; }
    public ComponentAnimatorData? anims { get; private set; }
    public Routine? CurrentAnimation => currentAnimation is { IsRunning: true } ? currentAnimation : null;

    public virtual bool IsCollectable => true;

    protected PlayerItems Inventory => Player.Items()!;

    public virtual bool CanCollect() => CurrentAnimation == null && (ItemRequired == null || Inventory.ItemCount(ItemRequired.ID) > 0);

    /// <param name="forced">Whether the tool is paid for already.</param>
    /// <param name="tool">The tool to use in place of the usual one.</param>
    public virtual CollectResult Collect(bool forced, ItemData? tool = null)
    {
        if (CurrentAnimation != null)
            return CollectResult.UnknownError;
        tool ??= ItemRequired;
        var isToolUsed = !forced && tool != null;
        if (isToolUsed && !Inventory.CanRemoveItem(tool!.ID, 1))
            return CollectResult.RequiredItemError;
        PlayerItems.EffectDelayBegin();
        var isTaken = OnCollect.Execute(this, forced || isToolUsed, ExGenericDelegates.FuncMode.All, true) && TryCollect(forced || isToolUsed);
        var gains = PlayerItems.EffectDelayEnd();
        if (!isTaken)
            return CollectResult.StorageError;
        if (isToolUsed)
            Inventory.RemoveItem(tool, 1, ViewGameObject, DisplayType.Normal);
        var animation = OnCollectAnimation?.Invoke(this) ?? GetCollectAnimation();
        if (animation != null)
            currentAnimation = Player.Run(FinishAfter(animation, gains));
        CollectLivesChange();
        OnCollected?.Invoke(this);
        if (Lives == 0)
            IsTemporary = true;
        if (animation == null)
            FinishCollect(gains);
        return CollectResult.Success;
    }

    public virtual bool TryCollect(bool forced) => true;

    public virtual void CollectLivesChange()
    {
        if (Lives > 0)
            Lives--;
    }

    public virtual void SetLives(byte count) => Lives = count;

    public void ForceLivesRemove() => SetLives(0);

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        data?["lv"] = Lives;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        Lives = data.Get("lv", LivesMax);
    }

    protected override void Init()
    {
        base.Init();
        (LivesMax, Lives, ItemRequired) = (livesMax, livesMax, itemRequired);
        anims = GetData<ComponentAnimatorData>();
        GetData<ComponentMapObjectData>()!.OnSelectFirst += OnTap;
    }

    /// <summary>How it is taken away, if nobody else knows better.</summary>
    protected virtual IEnumerator? GetCollectAnimation() => null;

    protected CollectResult FinishCollect(PlayerItems.EffectStack gains)
    {
        if (ViewGameObject is { } view)
            foreach (var gain in gains)
                gain.Object = view;
        PlayerItems.EffectDelayExecute(gains, -1);
        OnCollecAnimationComplete?.Invoke();
        if (Lives == 0 && AutoDestroy)
            Vanish();
        return CollectResult.Success;
    }

    IEnumerator FinishAfter(IEnumerator animation, PlayerItems.EffectStack gains)
    {
        yield return animation;
        // Also after one that took no time, the life is spent by now.
        yield return null;
        currentAnimation = null;
        FinishCollect(gains);
    }

    /// <summary>Whoever can't have the tool yet learns from which level on he can.</summary>
    bool OnTap(bool isCurrentPlayer)
    {
        if (ItemRequired is not { } tool || Player.level >= tool.Level)
            return false;
        SoaringText.Show(tool.Level, 1);
        return true;
    }

    /// <summary>Nothing is left of it.</summary>
    protected void Vanish()
    {
        var view = ViewGameObject;
        Destroy(isClearing: false, removeViewObject: false);
        if (!view.IsAlive())
            return;
        TweenScaleMulti.Begin(view, VanishTime, view.Transform.LocalScale, Vector3.One, new(1.1f), Vector3.Zero);
        Delay.CallIn(view.Destroy, VanishTime);
    }
}
