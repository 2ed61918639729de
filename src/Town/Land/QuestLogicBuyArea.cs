/*
 * Is met when the target area is unlocked in the player's own town. The target is kept as an
 * index, which is set by hand or, for Auto, chosen by SelectArea. While the quest listens, opening
 * the target reports progress, and for Auto another area opened first takes its place. The index
 * is saved and read back for Auto alone, since a manual one comes from the designer's settings.
 */
namespace Tervik.Town.Land;

/// <summary>Asks the player to open land, perhaps the cheapest that he can have.</summary>
[StageName("Quests/BuyArea")]
public sealed class QuestLogicBuyArea : QuestLogic
{
    public enum SelectionKind { Manual, Auto }

    const int None = -1;

    [Designer] public SelectionKind Kind { get; private set; }
    [Designer] public int AreaIndex { get; private set; } = None;
    [Designer] public List<Item> RewardPerCoin { get; private set; } = [];

    public Area? Target { get => AreaManager.GetArea(AreaIndex); set => AreaIndex = value?.Index ?? None; }

    /// <summary>What is open in a friend's town doesn't count.</summary>
    public override bool IsMet() => Target != null && Player.IsCurrent(Player.Active) && AreaManager.GetUnlocked(AreaIndex);

    public override bool ShouldAbandon() => Target == null;

    public override void InitObjectives(bool forced)
    {
        // Even when forced, SelectArea changes nothing for a manual target or a loaded quest.
        if (Target == null || forced)
            SelectArea();
    }

    public override Item[]? GetBonusReward() => RewardPerCoin.Count == 0 || Target == null ? null : RewardPerCoin.Times(Target.BasicPrice);

    public override QuestActions.Objective GetObjectivesInfo() => new(
        this, Language.Get("QuestBuyArea", Target?.SceneObject.Name.CapitalLocalize() ?? "???"), Language.Get("QuestBuyArea_hint"), Icons.area.GetSprite(), IsMet());

    public override void Show() => GameCamera.Instance.ShowObject(Root, Target?.SceneObject);

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (Kind == SelectionKind.Auto)
            data["i"] = AreaIndex;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        // Saved data without this key gives None, not the index set in the designer.
        if (Kind == SelectionKind.Auto)
            AreaIndex = data.Get("i", None);
    }

    protected override void OnQuestBegin()
    {
        SelectArea();
        base.OnQuestBegin();
    }

    protected override void Listen()
    {
        Area.OnGlobalUnlocked += OnAreaChanged;
        Area.OnZoneUnlock += AcceptOther;
    }

    protected override void StopListening()
    {
        Area.OnGlobalUnlocked -= OnAreaChanged;
        Area.OnZoneUnlock -= AcceptOther;
    }

    /// <summary>Keeps what a saved game has chosen.</summary>
    void SelectArea()
    {
        // The level test is strict: a player of level 5 is given land up to level 4. If nothing
        // fits, MinBy yields null and the index becomes None.
        if (Kind == SelectionKind.Auto && !IsLoaded)
            Target = AreaManager.Instance?.Areas.Where(area => !area.Unlocked && area.Level < Player.Current.level).MinBy(area => area.BasicPrice);
    }

    void OnAreaChanged(Area area, bool isUnlocked)
    {
        // IsMet is asked as well, because the index alone doesn't tell whose town the area was
        // opened in.
        if (area.Index == AreaIndex && IsMet())
            Progressed();
    }

    /// <summary>Which land was chosen is only a proposal: the player may have opened another.</summary>
    void AcceptOther(Area area)
    {
        // A target that is already unlocked is left to OnAreaChanged.
        if (Kind != SelectionKind.Auto || Target is not { Unlocked: false })
            return;
        // Has to come before Progressed, as IsMet judges by the index that this sets.
        Target = area;
        Progressed();
    }
}
