using System.Globalization;

namespace Tervik.Town.Gifts;

/// <summary>A wheel of prizes that the player spins for a price or a video. What stops under the pointer is his when he takes it or leaves.</summary>
public sealed partial class UIRoulette : WindowBase, IChecked
{
    public enum RouletteState { roll, rolling, getprize }

    const float MotorTime = 1, SlowestMotor = 600, FastestMotor = 1300;

    /// <summary>In degrees a second. Below the first the wheel is braked, below the second it stands.</summary>
    const float BrakeSpeed = 5, StopSpeed = 0.05f;

    /// <summary>What is left of the speed after a braked step, of which there are so many a second.</summary>
    const float Braking = 0.9f, StepsPerSecond = 50;

    [Designer] UIRouletteSector[] sectors = [];
    [Designer] Hinge rouletteBody = null!;

    /// <summary>Turns with the wheel.</summary>
    [Designer] SceneObject? rouletteShadow;

    /// <summary>The pointer.</summary>
    [Designer] RectTransform rouletteDetector = null!;
    [Designer] Button rollButton = null!;
    [Designer] Button closeButton = null!;
    [Designer] UILocale rollLocale = null!;

    /// <summary>Shown when the next spin costs a video, with how many are left today.</summary>
    [Designer] SceneObject videoIcon = null!;
    [Designer] Text videoCount = null!;
    [Designer] Item Price = null!;
    [Designer] ClickableItemPrefab priceItem = null!;
    [Designer(Names = typeof(AudioClip))] string soundTick = "";
    [Designer(Names = typeof(AudioClip))] string soundTakeReward = "";

    /// <summary>Its orders name the prizes.</summary>
    [Designer] TaskData rewardGenerator = null!;

    /// <summary>What lies under the pointer.</summary>
    [Designer] Image rewardIcon = null!;
    [Designer] Text rewardCount = null!;

    /// <summary>Subscribers get everything twice.</summary>
    [Designer] SceneObject vipBadge = null!;
    [Designer] SceneObject vipIcon = null!;
    [Designer] string adTag = "casino";

    /// <summary>Offers a second one of the prize.</summary>
    [Designer] UIVideoButton bonusButton = null!;
    [Designer] Color vipColor = new(0.69803923f, 0.93333334f, 0.14901961f);

    Item[]? currentPrizes;

    /// <summary>Won, but not yet taken.</summary>
    Item? currentReward;

    /// <summary>Whether the spin that won it is paid for.</summary>
    bool payed;
    bool adsEnabled;
    int currentSector = -1;
    Routine? rollRoutine;

    static UIRoulette() => Statics.OnReset(() => (rolling, OnRolled) = (false, null));

    /// <summary>A spin has ended, and its prize waits.</summary>
    public static event Action? OnRolled;

    public static bool rolling { get; private set; }

    public RouletteState State => currentReward is not null ? RouletteState.getprize : rolling ? RouletteState.rolling : RouletteState.roll;

    static bool IsVIP => VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);
    bool CanPay => PlayerItems.Current.CanRemoveItem(Price);

    /// <summary>Spins the wheel, or takes what it has brought.</summary>
    public void DoRoll()
    {
        if (rolling)
            return;
        if (currentReward is not null)
            Close();
        else if (adsEnabled)
            RewardVideo.Watch(adTag, RollForVideo, Close);
        else if (!CanPay)
        {
            Payment.PurchaseShortage(Price, () =>
            {
                Open();
                DoRoll();
            }, null, SceneObject, showBuyDialog: true);
            Close();
        }
        else
            this.StartCoroutine(Roll(), ref rollRoutine);
        RefreshButton();
        RefreshPrice();
    }

    /// <summary>Gives the player his prize and takes the price, if that is still to be paid.</summary>
    public bool TakeReward(bool forced)
    {
        if (currentReward is not { } won)
            return false;
        if (!payed && !PlayerItems.Current.RemoveItem(Price, SceneObject, DisplayType.Normal))
            return false;
        payed = true;
        if (!PlayerItems.Current.AddItem(new Item(won.Data, won.Count * (IsVIP ? 2 : 1)), SceneObject, ProcessMethod.NoCheck, DisplayType.Popup))
            return false;
        AudioController.Play(soundTakeReward, 1);
        (currentReward, payed) = (null, false);
        ChoosePrizes(ref currentPrizes, true);
        return true;
    }

    public void RefreshPrizes()
    {
        if (currentPrizes == null)
            ChoosePrizes(ref currentPrizes, true);
        for (var i = 0; i < sectors.Length; i++)
            sectors[i].Init(currentPrizes![i]);
        RefreshButton();
    }

    public void RefreshPrice()
    {
        var held = PlayerItems.Current.ItemCount(Price.id);
        if (State != RouletteState.roll && !payed)
            held = Math.Max(0, Math.Truncate(held - Price.Count));
        var text = Price.Count == 1 ? held.ToStringShortened() : $"{Price.Count.ToStringShortened()}/{held.ToStringShortened()}";
        priceItem.Init(Price.Data!, Price.Count <= held ? GUIItem.GoodColor : GUIItem.BadColor, text);
    }

    public void RefreshButton()
    {
        var isWon = State == RouletteState.getprize;
        var needsVideo = !isWon && !CanPay && AdsTervik.RewardVideoReady(adTag);
        rollButton.SceneObject.IsOn = State != RouletteState.rolling;
        bonusButton.SceneObject.IsOn = isWon;
        if (isWon)
            bonusButton.Init(currentReward, DoRoll, null, false, SceneObject);
        rollLocale.Localize(isWon ? "take_reward" : needsVideo ? "spin_for_ads" : "roulete_roll");
        videoIcon.IsOn = needsVideo;
        videoCount.Value = $"{AdsTervik.GetLeftCount(adTag)}/{AdsTervik.GetPoolSize(adTag)}";
    }

    public void RefreshReward()
    {
        if (UIRouletteSector.CurrentlySelected?.myItem is { } item)
            (rewardIcon.Sprite, rewardCount.Value) = (item.Icon, $"x{item.Count.ToString(CultureInfo.InvariantCulture)}");
    }

    /// <summary>The number of the sector under the pointer: the one whose middle is nearest to it.</summary>
    public int GetCurrentSector()
    {
        var nearest = sectors.MinBy(sector => MathF.Abs(AngleToPointer(sector)));
        return Array.IndexOf(sectors, nearest);
    }

    /// <summary>How the wheel has to be turned, in degrees, for a sector to lie under the pointer; -1 is the last one.</summary>
    public float GetSectorAngle(int sector) => AngleToPointer(sectors[(sector + sectors.Length) % sectors.Length]);

    /// <summary>The direction from one point to another, from 0 to 360.</summary>
    public static float GetAngle(Vector2 point1, Vector2 point2)
    {
        var way = point2 - point1;
        var angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        return angle < 0 ? angle + 360 : angle;
    }

    /// <summary>The prize that the player sees under the pointer. A new day may have chosen others for the next time.</summary>
    public Item? GetCurrentItem() => sectors[GetCurrentSector()].myItem;

    public void SetRollAngle(int sector) => SetRollAngle(GetSectorAngle(sector));

    public void SetRollAngle(float angle)
    {
        rouletteBody.Transform.LocalRotation *= Angles.ToRotation(new(0, 0, angle));
        Select(GetCurrentSector());
        foreach (var sector in sectors)
            sector.UpdateLook();
    }

    public void StopRolling()
    {
        (rolling, rouletteBody.Speed) = (false, 0);
        Select(GetCurrentSector());
        currentReward = GetCurrentItem()!;
        if (IsVIP)
            rewardCount.Get<CounterTextAnimated>()?.Set(currentReward.Count, currentReward.Count * 2, ShowDoubled);
        RefreshButton();
        OnRolled?.Invoke();
    }

    public override void Initialize()
    {
        base.Initialize();
        closeButton.Clicked.Raised += Close;
        rollButton.Clicked.Raised += DoRoll;
        Player.OnLevelUp += OnLevelUp;
        PlayerData.SerializationSubscribeOwn<JsonObject>(Section, Serialize, Deserialize, false);
    }

    protected override void OnDestroy() => Player.OnLevelUp -= OnLevelUp;

    protected override bool TryClose() => !rolling;

    protected override void OnOpen()
    {
        base.OnOpen();
        rolling = false;
        adsEnabled = !CanPay && AdsTervik.RewardVideoReady(adTag);
        RefreshPrizes();
        RefreshPrice();
        SetRollAngle(currentReward is { } won ? Array.FindLastIndex(currentPrizes!, won.IsIdentical) : Chance.Range(0, sectors.Length));
        vipBadge.IsOn = false;
        vipIcon.IsOn = IsVIP;
        rewardCount.Color = Color.White;
    }

    protected override void OnClose()
    {
        base.OnClose();
        this.StopCoroutine(ref rollRoutine);
        (rouletteBody.Speed, rouletteBody.MotorSpeed, rolling) = (0, null, false);
        TakeReward(false);
    }

    protected override void OnLateFrame() => rouletteShadow?.Transform.LocalRotation = rouletteBody.Transform.LocalRotation;

    float AngleToPointer(UIRouletteSector sector)
    {
        var middle = Flat(rouletteBody.Transform.Position);
        return MathF.IEEERemainder(GetAngle(middle, Flat(rouletteDetector.Position)) - GetAngle(middle, Flat(sector.Center())), 360);

        static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
    }

    void Select(int sector)
    {
        currentSector = sector;
        UIRouletteSector.CurrentlySelected = sectors[sector];
        RefreshReward();
    }

    IEnumerator Roll()
    {
        rolling = true;
        rouletteBody.MotorSpeed = Chance.Range(SlowestMotor, FastestMotor);
        for (var time = 0f; ; time += Time.Delta)
        {
            var speed = MathF.Abs(rouletteBody.Speed);
            if (GetCurrentSector() is var sector && sector != currentSector)
            {
                Select(sector);
                if (Sound.Play(soundTick) is { } tick)
                    tick.pitch *= Math.Clamp((speed + 400) / 1000, 0.9f, 1.3f);
            }
            if (time >= MotorTime)
            {
                rouletteBody.MotorSpeed = null;
                if (speed < BrakeSpeed)
                    rouletteBody.Speed *= MathF.Pow(Braking, Time.Delta * StepsPerSecond);
                if (speed <= StopSpeed)
                    break;
            }
            yield return null;
        }
        StopRolling();
        RefreshPrice();
    }

    void RollForVideo()
    {
        adsEnabled = false;
        PlayerItems.Current.AddItem(Price, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        DoRoll();
    }

    void ShowDoubled(Text text)
    {
        (text.Color, text.Value) = (vipColor, $"x{text.Value}");
        vipBadge.IsOn = true;
    }

    void OnLevelUp(Player player)
    {
        Renew();
        RefreshPrizes();
    }
}
