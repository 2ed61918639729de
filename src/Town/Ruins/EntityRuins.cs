namespace Tervik.Town.Ruins;

/// <summary>Old walls that explorers search for the player. The more often they were there, the more they know their way.</summary>
public sealed class EntityRuins : EntityBase, IGiver
{
    const float MessageTime = 1;
    const string LevelKey = "r", ProgressKey = "p";

    /// <summary>Where the land's own vote counts less: explorers go out into the wilds.</summary>
    const byte ClickPriority = 2;

    [Designer] RuinsBonusSettings bonusSettings = new();

    /// <summary>The ruins in which the way to these is found. The first of a chain name themselves.</summary>
    [Designer] EntityData? prevEntryData;

    RuinsView? view;
    int ancientLevel;
    int ancientProgress;

    static EntityRuins() => Statics.OnReset(() => (OnEntityResearched, NewAncient, NewLevelAncient, UseMob, OnGlobalCollect) = (null, null, null, null, null));

    /// <summary>A research is over.</summary>
    public static event Action<EntityRuins>? OnEntityResearched;

    /// <summary>The player has collected what showed the way to other ruins, which come along if there are any.</summary>
    public static event Action<EntityRuins?>? NewAncient;

    /// <summary>The player has collected what completed any other level.</summary>
    public static event Action<EntityRuins>? NewLevelAncient;

    /// <summary>An explorer sets out to a place.</summary>
    public static event Action<EntityData, Vector3>? UseMob;

    public static event Action<EntityRuins>? OnGlobalCollect;

    public event Action? OnStartResearch;
    public event Action? OnRewardReady;
    public event Action? OnBeforeRewardCollected;
    public event Action? OnRewardCollected;

    public RuinsBonusSettings BonusSettings => bonusSettings;
    public EntityData? PrevEntity => prevEntryData;
    public ComponentJobQueueData Job { get; private set; } = null!;
    public EntityLaboratory? EntityLaboratory => field ??= Controller.GetEntity<EntityLaboratory>();

    /// <summary>How many levels are complete.</summary>
    public int CurrentLevel => ancientLevel;

    /// <summary>The researches that count for the next one.</summary>
    public int CurrentProgress => ancientProgress;

    /// <summary>How many it takes; -1 when there is no next one.</summary>
    public int NextBonusLevel => GetNewBonus(ancientLevel)?.expToGet ?? -1;

    /// <summary>The first level that shows the way to other ruins, counted from 1; -1 when none does.</summary>
    public int OpeningLevel =>
        bonusSettings.Levels.FindIndex(level => level.type == RuinsBonusSettings.LevelUpType.unlock_entity) is >= 0 and var index ? index + 1 : -1;

    /// <summary>The research of the present level; those beyond the last recipe are like that.</summary>
    public ItemCraftData? RepairInfo => Job.RecipeList.GetClamped(ancientLevel);
    public int NeedLevel => RepairInfo?.Level ?? 0;
    public int NeedTime => RepairInfo?.Time ?? 0;

    public EntityJob? CurrentJob => Job.GetCurrentJob();
    public bool IsResearch => CurrentJob != null;
    public bool HasReward => Job.GotDrop();

    /// <summary>Whether, in spite of its name, nothing waits for the player.</summary>
    public bool HaveRewards => !HasReward;

    /// <summary>How many things wait for the player.</summary>
    public int RewardsCount => HasReward ? EntityLaboratory?.DropLength(this) ?? 0 : 0;

    /// <summary>Whether the next speed-up costs nothing.</summary>
    public bool HasFreeSpeedUp { get; private set; }

    /// <summary>Whether somebody has found the way here.</summary>
    public bool AvailiableForResearhes =>
        prevEntryData == null || prevEntryData == EntityData || Controller.GetEntity(prevEntryData) is EntityRuins before && before.IsUnlocked(EntityData.ID);

    /// <summary>What has to be searched next for the player to get here: these ruins themselves, or others that lead here.</summary>
    public EntityRuins? NextOnTheWay => AvailiableForResearhes ? this : (Controller.GetEntity(prevEntryData!) as EntityRuins)?.NextOnTheWay;

    IEnumerable<ItemLight> IGiver.Gives => bonusSettings.RewardsPack.SelectMany(pack => pack.Pieces).Select(piece => new ItemLight { Data = piece, Count = 1 });

    bool IGiver.IsReachable => AvailiableForResearhes;

    public RuinsBonusSettings.LevelUpData? GetNewBonus(int level) => bonusSettings.GetUpgrade(level);

    /// <summary>Whether the way to ruins of a definition was found here.</summary>
    public bool IsUnlocked(int id) =>
        bonusSettings.Levels.Take(ancientLevel).Any(level => level.type == RuinsBonusSettings.LevelUpType.unlock_entity && level.EntityData?.ID == id);

    public double SpeedUpPrice() => CurrentJob is { } job ? GamePricing.SpeedUpPrice(job.Timer) : 0;

    public void MakeFreeSpeedUp() => HasFreeSpeedUp = true;

    /// <summary>Sends an explorer. What the player lacks is offered to him; then it happens later, or never, and the answer is "no".</summary>
    /// <param name="_forced">Whether it is paid for already. The player gets that back if it comes to nothing.</param>
    public bool TryResearch(EntityData mob, bool _forced)
    {
        if (RepairInfo is not { } research)
            return false;
        if (!MayResearch(mob))
        {
            if (_forced)
                Player.Items()!.AddItems(research.Components, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
            return false;
        }
        if (!_forced && !Player.Items()!.RemoveItems(research.Components, ViewGameObject, DisplayType.Normal))
        {
            Payment.Pay(research.Components, () => TryResearch(mob, true), null, ViewGameObject);
            return false;
        }
        OnStartResearch?.Invoke();
        if (research.Time < 1)
        {
            Player.Items()!.AddItem(research.Item, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
            FinishResearch();
            return true;
        }
        EntityLaboratory!.RegisterResearch(this, mob);
        UseMob?.Invoke(mob, ViewObjectWorldPosition);
        Job.AddJob(research);
        return true;
    }

    /// <summary>Ends the research now; false when the player has too few gems for that.</summary>
    public bool SpeedUp()
    {
        if (!HasFreeSpeedUp)
            return Job.SpeedUp();
        Job.DoCurrentJob();
        return true;
    }

    /// <summary>Gives the player what was found.</summary>
    public void Collect()
    {
        if (RewardsCount == 0)
            return;
        OnBeforeRewardCollected?.Invoke();
        EntityLaboratory!.GiveBonus(this);
        Job.ClearDrop();
        OnRewardCollected?.Invoke();
        OnGlobalCollect?.Invoke(this);
        if (ancientProgress == 0)
            TellLevel();
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        (data![LevelKey], data[ProgressKey]) = (ancientLevel, ancientProgress);
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        var (level, progress) = (data.Get(LevelKey, 0), data.Get(ProgressKey, 0));
        ancientLevel = Math.Max(0, level);
        ancientProgress = Math.Clamp(progress, 0, Math.Max(0, NextBonusLevel));
        if ((ancientLevel, ancientProgress) != (level, progress))
            Log.Warning($"{this} was saved with the level {level} and {progress} researches, of which {ancientLevel} and {ancientProgress} make sense.");
    }

    public override IEnumerable<string> FindMistakes(EntityData definition)
    {
        if (bonusSettings.RewardsPack is not [{ PackTag: [var first, ..] } coins, ..] || first != RuinRewardPackTag.coin || coins.Probability(0) < 100)
            yield return "the first of the \"rewardsPack\" has to be \"coin\" with a \"probability\" of 100, since the boxes show all others";
        foreach (var level in bonusSettings.Levels)
            if (level.type == RuinsBonusSettings.LevelUpType.parameter ? level.ItemData == null : level.EntityData == null)
                yield return "a level needs an \"itemData\" of which there is more, or the \"entityData\" of the ruins that it unlocks";
        if (definition.GetData<ComponentJobQueueData>() is not { RecipeList.Count: > 0 })
            yield return "what a research takes has to stand in the \"recipeList\" of a \"JobQueue\"";
    }

    protected override void Init()
    {
        base.Init();
        Job = GetData<ComponentJobQueueData>()!;
        if (!Player.IsCurrent())
            return;
        Job.OnProduceFinish += (_, _) => FinishResearch();
        if (GetData<ComponentMapObjectData>() is not { } map)
            return;
        map.IsClickableSet(this, true, ClickPriority);
        map.OnSelectFirst += OnSelectFirst;
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        view = ViewObject!.ViewInterfaces.OfType<RuinsView>().FirstOrDefault();
    }

    /// <summary>Nobody digs where others do, or where the last finds still lie about.</summary>
    bool MayResearch(EntityData mob) =>
        prevEntryData != null && AvailiableForResearhes && !IsResearch && !HasReward && EntityLaboratory?.CanResearch(this, mob) == true;

    void FinishResearch()
    {
        HasFreeSpeedUp = false;
        OnEntityResearched?.Invoke(this);
        AchievementManager.Current.Submit(AchievementType.ResearhRuin, 1);
        if (GetNewBonus(ancientLevel) is { } next && ++ancientProgress >= next.expToGet)
        {
            ancientLevel++;
            ancientProgress -= next.expToGet;
        }
        if (HasReward)
            EntityLaboratory?.DropLength(this);
        OnRewardReady?.Invoke();
    }

    void TellLevel()
    {
        if (GetNewBonus(ancientLevel - 1)?.type == RuinsBonusSettings.LevelUpType.unlock_entity)
            NewAncient?.Invoke(EntityLaboratory!.FindNext(this));
        else if (ancientLevel < bonusSettings.Levels.Count)
            NewLevelAncient?.Invoke(this);
    }

    /// <summary>Leaves the rest of the tap to others.</summary>
    bool OnSelectFirst(bool isOwn)
    {
        if (!isOwn || RepairInfo is not { } research)
            return false;
        // What was found is the player's, even if he has to grow before the next research.
        if (HasReward)
            Collect();
        else if (research.Level > PlayerExperience.Maxlevel)
            SoaringText.Show("FailNotBuyable".Localize(), MessageTime);
        else if (SoaringText.RequireLevel(research.Level, MessageTime) && view is not { isPlayingAnim: true })
            Open();
        return false;
    }

    void Open()
    {
        if (IsResearch || AvailiableForResearhes)
        {
            EntityWindowBase.Open<UIRuins>(this);
            return;
        }
        SoaringText.Show(Language.Get("research", prevEntryData!.Name.Localize()), MessageTime);
        // The tap itself still brings the camera to these ruins.
        Delay.Call(() => EntityLaboratory.ShowEntity(Controller.GetEntity(prevEntryData)));
    }
}
