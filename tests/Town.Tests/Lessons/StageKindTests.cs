/*
 * Tries out tutorial stages one by one, each in a tiny script generated from the tables below.
 * Rows in waiting describe stages that go on when something happens; rows in acting describe
 * stages that do something and then go on by themselves. Prepare brings the town into a known
 * state, Begin starts a row's script with its targets, and the two table tests go through the rows
 * in order within one town. What a row leaves behind is therefore there for the next. A third test
 * covers when a tutorial counts as played and blocks saving.
 */
using System.Text;

namespace Tervik.Town.Tests.Lessons;

/// <summary>Kinds of stages that hardly any lesson of the game itself needs, as a designer would use them.</summary>
public class StageKindTests() : TownRun(("kinds.json", Encoding.UTF8.GetBytes(Scripts)))
{
    /// <param name="Near">What looks like it and doesn't count.</param>
    sealed record Waiting(string Stage, Action Near, Action Deed, Func<object[]>? Targets = null);

    /// <summary>
    /// IsDone looks at the effect after Time seconds of play, by which the script must have ended
    /// too. Stages that walk, count or animate need more than the default of zero.
    /// </summary>
    sealed record Acting(string Stage, Func<bool> IsDone, Func<object[]>? Targets = null, double Time = 0);

    /// <summary>
    /// The rows read these fields through lambdas, so the values that Prepare fills in count, not
    /// the ones given here.
    /// </summary>
    static List<EntityCollectable> debris = [];
    static EntityCitizen citizen = null!;
    static int saves;

    /// <summary>
    /// The order matters. A WindowClosed row needs the window that the row before it opened, and
    /// the rows on debris use up different pieces: 1 and 0 are collected, 3 and 2 removed. An empty
    /// Near means that time passing alone must not end the stage. In the EntityState row one idle
    /// field isn't enough, because anyIsFine is false.
    /// </summary>
    static readonly Waiting[] waiting =
    [
        new("""{ "type": "AnyCollected" }""", () => Give("exp", 1), () => Give("coin", 1)),
        new("""{ "type": "Anyclick" }""", () => { }, () => Click(new Vector2(640, 700))),
        new("""{ "type": "ClickUI" }""", () => GUIManager.CloseAllWindows(forced: true), () => Click("Settings"), () => [UIProbe.Find("Settings")!]),
        new("""{ "type": "WindowOpened" }""", () => GUIManager.CloseAllWindows(forced: true), () => GUIManager.OpenWindow<UISettingsInterface>()),
        new("""{ "type": "WindowClosed" }""", () => { }, () => GUIManager.CloseAllWindows(forced: true)),
        new("""{ "type": "WindowOpened", "windowType": "UISettingsInterface" }""", () => ShopWindow.Show(), () => GUIManager.OpenWindow<UISettingsInterface>()),
        new("""{ "type": "WindowClosed", "windowType": "UISettingsInterface" }""", () => { }, () => GUIManager.CloseAllWindows(forced: true)),
        new("""{ "type": "EntityCollected" }""", () => debris[1].Collect(true), () => debris[0].Collect(true), () => [debris[0]]),
        new("""{ "type": "EntityDestroyed" }""", () => Remove(debris[3]), () => Remove(debris[2]), () => [debris[2]]),
        new("""{ "type": "EntityState", "targetState": "idle", "anyIsFine": false }""", () => Fields[0].CurrentEntityState = EntityState.IDLE, () => Fields[1].CurrentEntityState = EntityState.IDLE, () => [Fields[0], Fields[1]]),
        new("""{ "type": "StageClickEntity", "highPriority": true }""", () => { }, () => Thing("bakery").OnTap(), () => [Bakery]),
        new("""{ "type": "JobCheck", "gotJob": "no", "gotDrop": "yes" }""", () => Jobs.AddJob(ItemDatabase.Instance["bread"]), () => Jobs.DoCurrentJob(), () => [Bakery]),
        new("""{ "type": "GotExpPercent", "level": 8, "percent": 50 }""", () => GiveLevel(0.3), () => GiveLevel(0.25)),
        new("""{ "type": "TasksActive", "taskID": 75, "checkType": "more" }""", () => { }, () => Tasks.Current.AddQuest(TaskDatabase.Instance[75])),
    ];

    /// <summary>
    /// Rows build on each other here too: seven bricks are set before ten are taken, which must
    /// leave 0 and not -3, and the finished bread of one JobAdd is the drop that JobComplete
    /// collects. The row that saves expects the first save since Prepare, and the plain GiveExp
    /// starts from the experience given by the row before it.
    /// </summary>
    static readonly Acting[] acting =
    [
        new("""{ "type": "BlockAnim", "isEnabled": false }""", () => !Body.IsEnabled, () => [citizen]),
        new("""{ "type": "BlockAnim" }""", () => Body.IsEnabled, () => [citizen]),
        new("""{ "type": "SetAnimSpeed", "speed": 2 }""", () => Body.Speed == 2, () => [citizen]),
        new("""{ "type": "PlayAnim", "usageMode": "bool", "animationName": "isHappy" }""", () => Body.GetBool("isHappy"), () => [citizen]),
        new("""{ "type": "PlayEffect", "changeScale": true, "scale": [3, 3, 3] }""", () => Scenes.FindAll<ParticleSystem>().Any(effect => effect.Transform.Scale.X == 3), () => [Bakery]),
        new("""{ "type": "GiveItem", "mode": "set", "items": ["7 brick"] }""", () => Count("brick") == 7),
        new("""{ "type": "GiveItem", "mode": "remove", "items": ["10 brick"], "display": "hidden" }""", () => Count("brick") == 0),
        new("""{ "type": "GiveItem", "mode": "remove", "items": ["5 coin"], "display": "hidden" }""", () => TextsInSight("Coins").Contains(Count("coin").ToStringShortened()), null, 3),
        new("""{ "type": "JobAdd", "job": "bread" }""", () => !Jobs.GotJob() && Jobs.GotDrop(), () => [Bakery]),
        new("""{ "type": "JobComplete", "collectDrop": true }""", () => !Jobs.GotDrop(), () => [Bakery]),
        new("""{ "type": "JobAdd", "job": "bread", "instantFinished": false }""", () => Jobs.GotJob(), () => [Bakery]),
        new("""{ "type": "ChangeState", "newState": "idle" }""", () => citizen.CurrentEntityState == EntityState.IDLE, () => [citizen]),
        new("""{ "type": "UnitSpeed", "speed": 3 }""", () => Walker.Speed == 3, () => [citizen]),
        new("""{ "type": "ReverseUnit" }""", () => Walker.Appearance.Reverted, () => [citizen]),
        new("""{ "type": "UnitNavigation", "useNavigator": false }""", () => !((TownUnit)Walker).MoveAroundWithNavigator, () => [citizen]),
        new("""{ "type": "Move", "target": [2.8, 0, 2.8] }""", () => Vector3.Distance(Walker.Transform.Position, new(2.8f, 0, 2.8f)) < 1, () => [citizen], 40),
        new("""{ "type": "ForceRepair" }""", () => Well.IsRepaired || Well.IsRepairing, () => [Well]),
        new("""{ "type": "SaveAllow" }, { "type": "Save" }""", () => saves == 1),
        new("""{ "type": "GiveExp", "giveType": "toPercentage", "giveExp": 50 }""", () => Math.Abs(PlayerItems.Current.Experience.Count - Player.Current.ExpNeedToLevel()) <= 1, null, 10),
        new("""{ "type": "GiveExp" }""", () => Player.Current.level == 9, null, 10),
        new("""{ "type": "WaitForAnim", "offset": 0.5 }""", () => true, () => [citizen], 10),
    ];

    /// <summary>
    /// Two pauses enclose ConditionsEnd, so a test can stop the script just before and just after
    /// the point from which it counts as played.
    /// </summary>
    const string Patient = """
        { "id": "patient", "type": "Template", "components": [{ "type": "Tutorial", "savegameKey": "patient", "stages": [{ "type": "Pause" }, { "type": "ConditionsEnd" }, { "type": "Pause" }] }] }
        """;

    /// <summary>
    /// Has to stand below both tables, as static fields are set in the order of the text and this
    /// one reads them. Waiting rows come first: with 14 of them, they are kind-0 to kind-13 and the
    /// acting rows start at kind-14.
    /// </summary>
    static readonly string Scripts =
        $"[{Patient}, {string.Join(", ", waiting.Select(kind => kind.Stage).Concat(acting.Select(kind => kind.Stage)).Select((stage, i) =>
            $$"""{ "id": "kind-{{i}}", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "SetWeak" }, { "type": "Pause" }, {{stage}}] }] }"""))}]";

    /// <summary>
    /// Looked up at each use and built only if the town has none, so the rows share one bakery
    /// along with its jobs.
    /// </summary>
    static EntityBase Bakery => PlayerEntities.Current.GetEntity("bakery") ?? EntityBase.Create(EntityDatabase.Instance["bakery"], new(6, 0, 6), 0, PlayerEntities.Current)!;
    static ComponentJobQueueData Jobs => Bakery.GetData<ComponentJobQueueData>()!;
    static List<EntityBase> Fields => [.. PlayerEntities.Current.GetEntities(EntityDatabase.Instance["field"])];
    static EntityRepairable Well => (EntityRepairable)PlayerEntities.Current.GetEntity("old-well")!;
    static Unit Walker => citizen.GetViewComponent<Unit>()!;
    static Animator Body => citizen.GetViewComponentInChildren<Animator>()!;

    [Fact]
    public void Whoever_waits_goes_on_when_it_happens_and_not_before()
    {
        Prepare();
        // Failures are gathered instead of asserted on the spot, so one run names all the stages
        // that misbehave.
        var wrong = new List<string>();
        foreach (var (i, kind) in waiting.Index())
        {
            var script = Begin(i, kind.Targets);
            Play(0.2);
            kind.Near();
            Play(0.2);
            if (!script.IsPlaying())
                wrong.Add($"too early: {kind.Stage}");
            kind.Deed();
            Play(0.2);
            if (script.IsPlaying())
                wrong.Add($"too late: {kind.Stage}");
            // A script that is still waiting would otherwise react to the deeds of later rows.
            script.Stop();
        }
        Assert.Empty(wrong);
    }

    [Fact]
    public void Whoever_acts_goes_on_when_it_is_done()
    {
        Prepare();
        var wrong = new List<string>();
        foreach (var (i, kind) in acting.Index())
        {
            // The acting scripts are numbered after the waiting ones, hence the offset.
            var script = Begin(waiting.Length + i, kind.Targets);
            Play(kind.Time);
            if (script.IsPlaying())
                wrong.Add($"still at it: {kind.Stage}");
            if (!kind.IsDone())
                wrong.Add($"without effect: {kind.Stage}");
            script.Stop();
        }
        Assert.Empty(wrong);
    }

    [Fact]
    public void A_tutorial_that_still_waits_for_its_time_counts_as_not_played()
    {
        Enter();
        var script = Assets.Get<Template>("patient").Copy<Tutorial>();
        script.Begin();
        // During the first pause the tutorial neither counts as played nor blocks saving.
        // Completing that pause leads past ConditionsEnd, which changes both; Stop then lifts the
        // block but keeps the count.
        Assert.Equal((0, ""), (Tutorials.PlayCount(script), Player.GetSaveBlockerList()));
        script.Stage!.Complete();
        Assert.Equal(1, Tutorials.PlayCount(script));
        Assert.Contains("TutorialsBlocked", Player.GetSaveBlockerList());
        script.Stop();
        Assert.Equal((1, ""), (Tutorials.PlayCount(script), Player.GetSaveBlockerList()));
    }

    void Prepare()
    {
        Enter();
        Player.Current.level = 8;
        // The feasts of all those levels.
        Give("exp", 1);
        // The windows come one after another, so closing them once wouldn't do: ten rounds of two
        // seconds leave time for the next to open.
        for (var i = 0; i < 10; i++)
        {
            Play(2);
            GUIManager.CloseAllWindows(forced: true);
        }
        Play(1);
        // The citizen needs a living view object, because Walker and Body are read from it.
        citizen = EntityCitizen.Citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        (debris, saves) = (PlayerEntities.Current.GetEntities<EntityCollectable>(), 0);
        Player.OnSaved += _ => saves++;
    }

    /// <summary>
    /// The script halts at its Pause, where the targets are added; completing the Pause then starts
    /// the stage under test. Targets added any later would be missing when that stage begins.
    /// Whatever isn't an entity has to be a SceneObject, or the cast throws.
    /// </summary>
    static Tutorial Begin(int kind, Func<object[]>? targets)
    {
        var script = Assets.Get<Template>($"kind-{kind}").Copy<Tutorial>();
        script.Begin();
        foreach (var target in targets?.Invoke() ?? [])
            if (target is EntityBase entity)
                script.Targets.Add(entity);
            else
                script.UITargets.Add((SceneObject)target);
        script.Stage!.Complete();
        return script;
    }

    static void Give(string item, double count) =>
        PlayerItems.Current.AddItem(ItemDatabase.Instance[item]!.ID, count, null, ProcessMethod.NoCheck, DisplayType.Normal);

    /// <summary>
    /// Gives a part of the way from level 8 to 9, rounded up to whole points. The row on 50 percent
    /// gives 0.3, which falls short, and then 0.25, which makes about 55 percent.
    /// </summary>
    static void GiveLevel(double part) => Give("exp", Math.Ceiling(PlayerExperience.ExpBetweenLevels(8, 9) * part));

    static void Remove(EntityBase entity) => entity.Destroy(isClearing: false, removeViewObject: true);
}
