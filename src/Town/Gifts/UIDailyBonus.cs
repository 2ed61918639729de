namespace Tervik.Town.Gifts;

/// <summary>The gifts of a chest, day by day. Whoever leaves, however he does it, takes that of today along.</summary>
public sealed class UIDailyBonus : EntityWindowBase
{
    public enum DailyModes { Default, Subscribe }

    const float CardDelay = 0.05f;

    /// <summary>The size of a card for which the glow is made.</summary>
    const float ShineSize = 130;

    [Designer] GUIList daysList = null!;
    [Designer] Button takeButton = null!;
    [Designer] UIVideoButton takeBonusButton = null!;

    /// <summary>What a video brings on top.</summary>
    [Designer] List<Item> bonus = [];
    [Designer] Button closeButton = null!;

    /// <summary>Glows behind the gift of today.</summary>
    [Designer] ParticleSystem shineEffect = null!;

    /// <summary>Has a look for each <see cref="DailyModes"/>.</summary>
    [Designer] ModeSwitcher modeSwitcher = null!;

    /// <summary>Gifts that are something special.</summary>
    [Designer] ItemData[] VIPList = [];

    EntityDaily? entityDaily;
    Routine? dealing;

    static UIDailyBonus() => Statics.OnReset(() => Instance = null);

    public static UIDailyBonus? Instance { get; private set; }

    public DailyModes Mode { get => (DailyModes)modeSwitcher.Mode; set => modeSwitcher.Mode = (int)value; }

    public override bool Open(EntityBase entity)
    {
        if (entity is not EntityDaily chest || chest.CurrentEntityState == EntityState.BROKEN || !SoaringText.RequireLevel(chest.MinLevel))
            return false;
        Mode = chest is ISubscriptionChest ? DailyModes.Subscribe : DailyModes.Default;
        if (!chest.IsUnlocked)
            return false;
        entityDaily = chest;
        if (Open())
            return true;
        entityDaily = null;
        return false;
    }

    public override void Initialize()
    {
        base.Initialize();
        Instance = this;
        takeButton.Clicked.Raised += Close;
        closeButton.Clicked.Raised += Close;
    }

    /// <summary>Deals the cards.</summary>
    public void LoadData() => this.StartCoroutine(LoadDays(entityDaily!.BonusList), ref dealing);

    public IEnumerator LoadDays(Item[] rewards)
    {
        var (today, isCollected) = (entityDaily!.BonusPosition, entityDaily.IsCollected);
        daysList.Clear();
        shineEffect.Stop();
        for (var day = 0; day < rewards.Length; day++)
        {
            var card = daysList.GetItem<DayItemPrefab>(day, true)!;
            card.Show(day, today, rewards[day], day < today || day == today && isCollected, false, day == rewards.Length - 1, VIPList.Contains(rewards[day].Data));
            card.Active = false;
        }
        // The cards find their places first.
        yield return null;
        for (var day = 0; day < rewards.Length; day++)
        {
            var card = (DayItemPrefab)daysList[day]!;
            card.Active = true;
            if (day == today && !isCollected)
                ShineBehind((RectTransform)card.Transform);
            yield return Wait.Seconds(CardDelay);
        }
    }

    public void CollectAll() => entityDaily?.DoCollect();

    protected override void OnOpen()
    {
        base.OnOpen();
        // Nobody opens it without a chest.
        if (entityDaily == null)
        {
            Close();
            return;
        }
        entityDaily.OnNewDay += ShowDay;
        ShowDay();
    }

    protected override void OnClose()
    {
        base.OnClose();
        this.StopCoroutine(ref dealing);
        entityDaily?.OnNewDay -= ShowDay;
        CollectAll();
        entityDaily = null;
        GUIManager.GetWindow<UIVoteInterface>()?.ShowVoteInterface();
    }

    /// <summary>The next day may begin while somebody still looks at the gifts.</summary>
    void ShowDay()
    {
        takeBonusButton.SceneObject.IsOn = takeButton.SceneObject.IsOn = !entityDaily!.IsCollected;
        takeBonusButton.Init(bonus, Close, null, false, null);
        if (takeBonusButton.Mode != UIVideoButton.Modes.Ready)
            takeBonusButton.SceneObject.IsOn = false;
        LoadData();
    }

    void ShineBehind(RectTransform card)
    {
        shineEffect.Transform.Position = card.Position;
        shineEffect.Transform.LocalScale = new(card.Rect.Width / ShineSize, card.Rect.Height / ShineSize, 1);
        shineEffect.Play();
    }
}
