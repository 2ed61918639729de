/*
 * Counts clicks on things whose group index is in ClickerTypes, with Count as the goal. Between
 * Listen and StopListening, ClickerManager.OnClicked calls OnClick, which passes matching clicks
 * to Counted of the base class. Show helps the player find such a thing, or shows when one will
 * appear.
 */
namespace Tervik.Town.Finds;

/// <summary>Asks the player to take so many things of some groups off the map.</summary>
[StageName("Quests/UseClicker")]
public sealed class QuestLogicUseClicker : QuestLogicCounter
{
    /// <summary>The indexes of the groups.</summary>
    [Designer] public List<int> ClickerTypes { get; private set; } = [];
    [Designer(Min = 1)] public int Count { get; private set; } = 10;
    [Designer] public Sprite? Icon { get; private set; }
    [Designer] public StringLocale ClickerName { get; private set; } = new("Clickers");
    [Designer] public StringLocale ClickerHint { get; private set; } = new("");

    protected override int Goal => Count;

    /// <summary>
    /// An empty hint tag gives null, so no text is looked up for it.
    /// </summary>
    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, $"{Language.Get("QuestUseClicker")}: {ClickerName.Tag.CapitalLocalize()}", ClickerHint.Tag == "" ? null : ClickerHint.Text, Icon, Progress, Count);

    public override void Show()
    {
        // The check for an empty list also protects ClickerTypes[0] below.
        if (ClickerManager.Instance is not { } manager || ClickerTypes.Count == 0)
            return;
        var found = manager.GetGroupEntities(ClickerTypes, readyOnly: true);
        // Things that are ready are preferred; the others are shown only when none is.
        if (found.Count == 0)
            found = manager.GetGroupEntities(ClickerTypes, readyOnly: false);
        // With nothing on the map the timer is that of the first group only: for [2, 5] it is
        // group 2's.
        if (found.Count > 0)
            GameCamera.Instance.ShowObject(Root, found);
        else
            Run(manager.ShowAppearTimer(manager.FindGroup<PrefabGroup>(ClickerTypes[0])));
    }

    protected override void Listen() => ClickerManager.OnClicked += OnClick;

    protected override void StopListening() => ClickerManager.OnClicked -= OnClick;

    /// <summary>Only counts, and never refuses.</summary>
    bool OnClick(ClickerGroup group, object? element, SceneObject? thing)
    {
        if (ClickerTypes.Contains(group.Index))
            Counted();
        return true;
    }
}
