namespace Tervik.Town.Finds;

/// <summary>Asks the player to take so many things of some groups off the map.</summary>
[StageName("Quests/UseClicker")]
public sealed class QuestLogicUseClicker : QuestLogic
{
    int progress;

    /// <summary>The indexes of the groups.</summary>
    [Designer] public List<int> ClickerTypes { get; private set; } = [];
    [Designer(Min = 1)] public int Count { get; private set; } = 10;
    [Designer] public Sprite? Icon { get; private set; }
    [Designer] public StringLocale ClickerName { get; private set; } = new("Clickers");
    [Designer] public StringLocale ClickerHint { get; private set; } = new("");

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, $"{Language.Get("QuestUseClicker")}: {ClickerName.Tag.CapitalLocalize()}", ClickerHint.Tag == "" ? null : ClickerHint.Text, Icon, progress, Count);

    public override void Show()
    {
        if (ClickerManager.Instance is not { } manager || ClickerTypes.Count == 0)
            return;
        var found = manager.GetGroupEntities(ClickerTypes, readyOnly: true);
        if (found.Count == 0)
            found = manager.GetGroupEntities(ClickerTypes, readyOnly: false);
        if (found.Count > 0)
            GameCamera.Instance.ShowObject(Root, found);
        else
            Run(manager.ShowAppearTimer(manager.FindGroup<PrefabGroup>(ClickerTypes[0])));
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["p"] = progress;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        progress = data.Get("p", 0);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        OnQuestEnd();
        ClickerManager.OnClicked += OnClick;
    }

    protected override void OnStart()
    {
        if (progress >= Count)
            Complete();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        OnQuestEnd();
    }

    protected override void OnQuestEnd() => ClickerManager.OnClicked -= OnClick;

    /// <summary>Only counts, and never refuses.</summary>
    bool OnClick(ClickerGroup group, object? element, SceneObject? thing)
    {
        if (!ClickerTypes.Contains(group.Index))
            return true;
        progress++;
        if (progress >= Count)
            Complete();
        onProgressUpdate.Execute();
        return true;
    }
}
