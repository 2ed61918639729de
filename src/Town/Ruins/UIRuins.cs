/*
 * Runs the window of one ruins entity, in two states told apart by IsResearch. Before a research,
 * Choose takes an explorer dragged from the list or offered by StartResearch, Refresh shows him
 * with his rewards, and StartResearch then sends him. During a research, InitMob shows who is at
 * work and CountDown updates the time until the job ends and the window closes. Open sets
 * currentRuin, on which nearly everything else relies, and OnClose clears it together with the
 * choice.
 */
using System.Globalization;

namespace Tervik.Town.Ruins;

/// <summary>Lets the player choose who searches some ruins, tells what that takes and may bring, and then how long it still lasts.</summary>
public sealed class UIRuins : EntityWindowBase
{
    /// <summary>
    /// The values are passed as numbers to the ModeSwitcher, so their order has to match its modes.
    /// </summary>
    public enum Modes : byte { InProgress, MaxLevel }

    const float MessageTime = 1;
    const string Walking = "Move";

    [Designer] Text title = null!;
    [Designer] Text descriptionText = null!;
    [Designer] Text timeText = null!;
    [Designer] Button sendButton = null!;
    [Designer] Button noButton = null!;
    [Designer] Button infoButton = null!;
    [Designer] Button speedUp = null!;
    [Designer] PriceButton speedUpButton = null!;

    /// <summary>The text while somebody is at work, and before.</summary>
    [Designer] StringLocale researhInProgressTag = new();
    [Designer] StringLocale needForResearchTag = new();

    /// <summary>There while somebody is at work.</summary>
    [Designer] SceneObject loupe = null!;

    /// <summary>The explorers to choose from.</summary>
    [Designer] SceneObject mobPanel = null!;

    /// <summary>There once somebody is chosen, and before.</summary>
    [Designer] SceneObject Puff = null!;
    [Designer] SceneObject invitation = null!;

    /// <summary>What everybody brings. All else is left to chance.</summary>
    [Designer] List<RuinRewardPackTag> baseRewardsTags = [];
    [Designer] MobPrefabPool mobPrefabPool = null!;

    /// <summary>Has a <see cref="UIRuinsMobItem"/> for each explorer.</summary>
    [Designer] GUIList MobItems = null!;
    [Designer] GUIList needsList = null!;
    [Designer] GUIList baseRewardsList = null!;
    [Designer] GUIList rewardsList = null!;
    [Designer] UIValueSlider slider = null!;
    [Designer] ModeSwitcher _progressMode = null!;
    [Designer] UIRuinsHint hint = null!;

    EntityRuins? currentRuin;

    /// <summary>Who was chosen, or is at work.</summary>
    EntityData? currentMob;
    Routine? countdown;

    /// <summary>The player has chosen somebody.</summary>
    public event Action? OnSelected;

    /// <summary>
    /// Also true during a research, as InitMob then sets currentMob to the one at work.
    /// </summary>
    public bool IsSelected => currentMob != null;

    public Modes Mode { get => (Modes)_progressMode.Mode; set => _progressMode.Mode = (int)value; }

    /// <summary>
    /// Open lets in only ruins with a laboratory, so this holds from Open until OnClose.
    /// </summary>
    EntityLaboratory Laboratory => currentRuin!.EntityLaboratory!;

    public override bool Open(EntityBase _entity)
    {
        // An open window is refused, as its countdown and choice belong to the ruins it already
        // shows.
        if (IsOpened || _entity is not EntityRuins { EntityLaboratory: not null } ruins)
            return false;
        currentRuin = ruins;
        return base.Open(_entity);
    }

    public override void Initialize()
    {
        base.Initialize();
        noButton.Clicked.Raised += Close;
        infoButton.Clicked.Raised += ShowInfo;
        sendButton.Clicked.Raised += StartResearch;
        speedUp.Clicked.Raised += SpeedUp;
    }

    /// <summary>Tells what the next level brings.</summary>
    public void ShowInfo()
    {
        // Without a next bonus there is nothing to tell, and the hint stays hidden.
        if (currentRuin == null || Laboratory.NextBonus(currentRuin) is not { } next)
            return;
        if (next.type == RuinsBonusSettings.LevelUpType.unlock_entity)
            hint.ShowAncient(next.EntityData!);
        else
            hint.ShowBonusInfo(next.ItemData!, next.Percent);
    }

    /// <summary>Sends whoever was chosen. Nobody is sent unseen: without a choice somebody only offers himself.</summary>
    public void StartResearch()
    {
        // The first press without a choice only fills currentMob through Choose; a second one
        // sends him. If the laboratory has nobody to offer, a message appears and the window stays
        // open.
        if (currentMob != null)
        {
            currentRuin!.TryResearch(currentMob, false);
            Close();
        }
        else if (Laboratory.RandomMob() is { } volunteer)
            Choose(volunteer);
        else
            SoaringText.Show("NoFreeMob".Localize(), MessageTime);
    }

    public void SpeedUp()
    {
        // When the speed-up fails, the shop page for gems opens. The window closes either way.
        if (!currentRuin!.SpeedUp())
            UIBank.ShowPage(Item.GemID);
        Close();
    }

    /// <summary>Shows who is chosen, and what he may bring.</summary>
    public void Refresh()
    {
        InitMob();
        SetRewards();
    }

    protected override void OnOpen()
    {
        // The event is static and shared by all portraits, so OnClose has to remove the handler.
        UIRuinsMobItem.OnDragEndAction += Choose;
        // Levels count from 0 but are shown from 1: CurrentLevel 0 reads as level 1.
        title.Value = $"{currentRuin!.EntityData.Name.Localize()}, {"lvl".Localize()} {currentRuin.CurrentLevel + 1}";
        Laboratory.CleanUp();
        // Switches off a hint left from the last time without playing its animation.
        hint.AnimatorFinish();
        SetElementsActive();
        Refresh();
        SetProgress();
        SetNeeds();
        base.OnOpen();
    }

    protected override void OnClose()
    {
        UIRuinsMobItem.OnDragEndAction -= Choose;
        // Stopped before currentRuin is cleared, because the countdown reads it at each step.
        this.StopCoroutine(ref countdown);
        mobPrefabPool.Deinit();
        (currentMob, currentRuin) = (null, null);
        base.OnClose();
    }

    void SetElementsActive()
    {
        var isRunning = currentRuin!.IsResearch;
        foreach (var part in new[] { noButton.SceneObject, sendButton.SceneObject, mobPanel, needsList.SceneObject })
            part.IsOn = !isRunning;
        // The exact opposite of the parts above, so the buttons for sending and for speeding up
        // are not shown together.
        speedUp.SceneObject.IsOn = loupe.IsOn = isRunning;
        descriptionText.Value = (isRunning ? researhInProgressTag : needForResearchTag).Text ?? "";
        if (isRunning)
            this.StartCoroutine(CountDown(), ref countdown);
        else
            SetTime(currentRuin.NeedTime);
    }

    /// <summary>
    /// Shows the time at least once, even if the job is already gone, and reads the job's timer
    /// anew each second instead of counting itself. From Timer 2 it shows 2, then 1, and closes at
    /// 0.
    /// </summary>
    IEnumerator CountDown()
    {
        var second = Wait.Seconds(1);
        do
        {
            SetTime(currentRuin!.CurrentJob?.Timer ?? 0);
            yield return second;
        }
        while (currentRuin!.CurrentJob is { Timer: > 0 });
        // Close stops this very routine through OnClose, so nothing may follow it.
        Close();
    }

    void SetTime(int time)
    {
        timeText.Value = Language.SecToTime(time);
        // Worked out at each call, so a speed-up that becomes free during the countdown shows
        // within a second.
        speedUpButton.Mode = currentRuin!.HasFreeSpeedUp || currentRuin.SpeedUpPrice() == 0 ? PriceButton.Modes.Free : PriceButton.Modes.Price;
        speedUpButton.SetPrice((int)GamePricing.SpeedUpPrice(currentRuin.Job));
    }

    void SetProgress()
    {
        var needed = currentRuin!.NextBonusLevel;
        // A needed level below 1 means that no further bonus comes, which also hides the info
        // button.
        Mode = needed < 1 ? Modes.MaxLevel : Modes.InProgress;
        infoButton.SceneObject.IsOn = needed >= 1;
        slider.Set(currentRuin.CurrentProgress, needed, false);
    }

    void SetNeeds()
    {
        needsList.Clear();
        var needs = currentRuin!.RepairInfo!.Components;
        // Changes only the look of the button, and only if it has a ModeSwitcher.
        sendButton.Get<ModeSwitcher>()?.SetMode(PlayerItems.Current.CanRemoveItems(needs) ? "ready" : "missing");
        foreach (var (row, item) in needs.Index())
            needsList.GetItem<ItemPrefab>(row, true)!.Init(item, true, true, true);
    }

    void Choose(EntityData mob)
    {
        // Set before Refresh, which reads it, and before OnSelected, so that listeners find
        // IsSelected true.
        currentMob = mob;
        // So that it appears once more for everybody who is chosen.
        Puff.IsOn = false;
        Refresh();
        OnSelected?.Invoke();
    }

    void InitMob()
    {
        // Before a research the field is left alone, as it holds the player's choice or null.
        if (currentRuin!.IsResearch)
            currentMob = Laboratory.GetMob(currentRuin);
        invitation.IsOn = currentMob == null;
        mobPrefabPool.Init(currentMob?.prefab?.Root);
        // The list of explorers is hidden during a research, so it needn't be filled.
        if (currentRuin.IsResearch)
        {
            mobPrefabPool.LoopSingleAnimation(Walking);
            return;
        }
        Puff.IsOn = currentMob != null;
        foreach (var (row, mob) in Laboratory.GetMobs().Index())
        {
            var level = Laboratory.GetExplorerSettings(mob)!.Level;
            // Passes the level still to be reached, or -1: for an explorer of level 10, a player
            // of level 7 gives 10, one of level 10 gives -1. The portrait takes values above 0 as
            // locked, and otherwise looks at the timer.
            MobItems.GetItem<UIRuinsMobItem>(row, true)!.Init(mob.IconGUI, mob, Player.Current.level < level ? level : -1, Laboratory.MobTimer(mob));
        }
    }

    void SetRewards()
    {
        baseRewardsList.Clear();
        rewardsList.Clear();
        // With nobody chosen the rewards are worked out with Nobody's values. The two counters are
        // the next free rows of the two lists: for a sure, a lucky and a sure pack, the sure ones
        // get rows 0 and 1, the lucky one row 0.
        var (explorer, sure, lucky) = (Laboratory.GetExplorerSettings(currentMob) ?? ExplorerSettings.Nobody, 0, 0);
        foreach (var pack in currentRuin!.BonusSettings.RewardsPack)
        {
            var count = currentRuin.BonusSettings.GetRewardCount(pack.GetRandomItem(), currentRuin.CurrentLevel, explorer.CountCoef);
            var icon = Laboratory.GetPackByTag(pack.PackTag[0])?.RewardIcon;
            // One shared tag is enough to make a pack a sure one, which shows its amount instead
            // of a chance.
            if (pack.PackTag.Intersect(baseRewardsTags).Any())
                baseRewardsList.GetItem<ItemPrefab>(sure++, true)!.Init(icon, GUIItem.StandartColor, ((double)count).ToStringShortened(), true);
            else
                ShowChance(rewardsList.GetItem<ItemPrefab>(lucky++, true)!, icon, pack.Probability(explorer), count);
        }
    }

    static void ShowChance(ItemPrefab reward, Sprite? icon, float chance, int count)
    {
        const int Good = 50;
        // The invariant culture keeps the decimal point in every language, as in 62.5%.
        reward.Init(icon, GUIItem.StandartColor, string.Create(CultureInfo.InvariantCulture, $"{chance}%"), true);
        // Exactly 50 still counts as ordinary; only more than that shines and gets the bonus look.
        reward.PlayAnimation(chance > Good ? "shine" : "default");
        if (chance > Good)
            reward.BonusMode(Good, (int)MathF.Round(chance));
        // A single item needs no badge.
        reward.SetBadge(count > 1, $"x{count}");
    }
}
