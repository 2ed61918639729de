/*
 * Turns the events of an EntityRuins into effects, a walking explorer, boxes and a bubble. Listen
 * subscribes and shows the present state. From there a begun job leads to JobOnOnProduceBegin, a
 * finished one to UpdateReward, and collecting to OnCollect, whose animation ends in ShowIdle. The
 * boxes that are out stand in ActivePresents, among which the collecting shares the gains.
 * UpdateReward and OnCollect stop running routines first, so that the two don't fight over the
 * boxes.
 */
namespace Tervik.Town.Ruins;

/// <summary>Shows how it stands with some ruins: whether they wait for an explorer, who is there, and in boxes what was found.</summary>
public sealed partial class RuinsView : ViewOf<EntityRuins>
{
    const string DropGroup = "drop";
    const float BoxPause = 0.1f;

    readonly List<Animator> ActivePresents = [];

    /// <summary>While there are boxes.</summary>
    [Designer] SceneObject HaveRewardsEffects = null!;

    /// <summary>While somebody is at work, who walks there.</summary>
    [Designer] SceneObject researchEffects = null!;
    [Designer] MobPrefabPool explorer = null!;

    /// <summary>The boxes, with the states "off", "on" and "Open".</summary>
    [Designer] Animator[] Presents = [];
    [Designer] ParticleSystem[] LevelUpEffects = [];

    /// <summary>Whether the player is collecting.</summary>
    public bool isPlayingAnim { get; private set; }

    /// <summary>Somebody has found something.</summary>
    public void UpdateReward()
    {
        StopRoutines();
        ShowWork(false);
        // The money waits in the bubble.
        Run(ShowBoxes(Owner!.RewardsCount - 1));
    }

    public void OnCollect()
    {
        StopRoutines();
        Run(PlayCollectAnimation());
    }

    public void JobOnOnProduceBegin(ComponentJobQueueData jobs, EntityJob job)
    {
        isPlayingAnim = false;
        Bubbles.HideAll(Owner!.BubbleNode);
        ShowWork(true);
        if (Bubbles.BPrefab<RuinsBubble>() is not { } bubble)
            return;
        bubble.Init(Owner);
        Bubbles.ShowCustom(Owner.BubbleNode, null, bubble);
    }

    /// <summary>
    /// Drops beyond the number of Presents get no box: with three of them a dropLength of 5 shows
    /// three. The list holds them in the order of Presents.
    /// </summary>
    public void RefreshBoxes(int dropLength)
    {
        ActivePresents.Clear();
        for (var i = 0; i < Presents.Length; i++)
            if (i < dropLength)
                ShowBox(i);
            else
                Presents[i].Play("off");
    }

    protected override void OnWake()
    {
        ShowWork(false);
        HaveRewardsEffects.IsOn = false;
        RefreshBoxes(0);
    }

    protected override void Listen(EntityRuins owner)
    {
        if (!Player.IsCurrent(Player.Active))
            return;
        owner.OnRewardReady += UpdateReward;
        owner.OnBeforeRewardCollected += PlayerItems.EffectDelayBegin;
        owner.OnRewardCollected += OnCollect;
        owner.Job.OnProduceBegin += JobOnOnProduceBegin;
        EntityRuins.NewAncient += OnNewAncient;
        Player.OnLevelUp += OnLevelUp;
        // Events from before the view listened are lost to it, so the state is read from the
        // owner.
        if (owner.HasReward)
            UpdateReward();
        else
            ShowState();
    }

    protected override void Ignore(EntityRuins owner)
    {
        // These two events are static and would go on calling, and holding, a view that is gone.
        // Removing a handler that Listen didn't add does nothing.
        EntityRuins.NewAncient -= OnNewAncient;
        Player.OnLevelUp -= OnLevelUp;
        owner.OnRewardReady -= UpdateReward;
        owner.OnBeforeRewardCollected -= PlayerItems.EffectDelayBegin;
        owner.OnRewardCollected -= OnCollect;
        owner.Job.OnProduceBegin -= JobOnOnProduceBegin;
    }

    /// <summary>Ruins that nobody can search yet keep quiet.</summary>
    void ShowState()
    {
        if (Player.Current.level < Owner!.NeedLevel || !Owner.AvailiableForResearhes || Owner.HasReward)
            return;
        if (Owner.CurrentJob is { } research)
            JobOnOnProduceBegin(Owner.Job, research);
        else
            ShowIdle();
    }

    void ShowIdle()
    {
        Bubbles.HideAll(Owner!.BubbleNode);
        if (Bubbles.BPrefab(BubbleType.Zzz) is { } bubble)
            Bubbles.ShowCustom(Owner.BubbleNode, null, bubble);
    }

    void ShowWork(bool isGoingOn)
    {
        researchEffects.IsOn = isGoingOn;
        // TryResearch registers the explorer before it adds the job, so that GetMob can find him
        // here. Without a prefab just the effects run.
        if (!isGoingOn || Owner?.EntityLaboratory?.GetMob(Owner)?.prefab is not { } template)
            return;
        explorer.Init(template.Root)!.Transform.LocalRotation = Quaternion.Identity;
        explorer.LoopSingleAnimation("Move");
    }

    void ShowBox(int number)
    {
        Presents[number].Play("on");
        ActivePresents.Add(Presents[number]);
    }

    /// <summary>
    /// The length leaves out the coins: with 4 rewards UpdateReward passes 3. No rewards give -1,
    /// which shows no box.
    /// </summary>
    IEnumerator ShowBoxes(int dropLength)
    {
        RefreshBoxes(0);
        HaveRewardsEffects.IsOn = dropLength > 0;
        Bubbles.HideAll(Owner!.BubbleNode);
        if (dropLength > 0 && Bubbles.BPrefab<BubbleIcon>(BubbleType.Drop) is { } bubble)
        {
            bubble.Set(Item.Coin.Icon, SpriteMode.Normal);
            bubble.AddOnClick(null);
            Bubbles.ShowCustom(Owner.BubbleNode, DropGroup, bubble);
        }
        for (var i = 0; i < Math.Min(dropLength, Presents.Length); i++)
        {
            ShowBox(i);
            yield return Wait.Seconds(BoxPause);
        }
    }

    /// <summary>
    /// The event is static and reaches the views of other ruins too, so all but that of the found
    /// ones drop out, also when null says that there are none. By then the level has risen, and
    /// ShowState finds the way open.
    /// </summary>
    void OnNewAncient(EntityRuins? found)
    {
        if (found != Owner)
            return;
        ShowState();
        ItemDropInterface.instance?.Show(found!.EntityData, isNew: true);
    }

    void OnLevelUp(Player player)
    {
        // Just the level that the present research asks for matters here: with 7 needed, reaching
        // 8 changes nothing.
        if (player.IsCurrent() && player.level == Owner?.NeedLevel)
            ShowState();
    }
}
