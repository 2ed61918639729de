/*
 * Runs tutorial scripts, short JSON lists of stages, in a living town and looks at what they do
 * and what they leave behind. The scripts reach the base class as scripts.json and are found again
 * by their id. A test enters the town, starts a script with Begin, lets time pass with Play and
 * then asks the town, its windows or the tutorial itself. Many scripts are made to wait or to miss
 * something, so that the test decides how and when they end.
 */
using System.Text;

namespace Tervik.Town.Tests.Lessons;

/// <summary>What stages do, and what becomes of it when their script ends in one way or another.</summary>
public class StageTests() : TownRun(("scripts.json", Encoding.UTF8.GetBytes(Scripts)))
{
    /// <summary>
    /// A stage on its own, without a comma after it. Scripts splice it in wherever a later stage
    /// needs the bench as its target, and add the comma themselves.
    /// </summary>
    const string Benches = """{ "type": "SetTarget", "entities": ["garden-bench"] }""";

    const string Fields = """{ "type": "SetTarget", "entities": ["field"] }""";

    /// <summary>
    /// The joined scripts stand between square brackets, as one JSON array. Where a fragment is
    /// filled in, the text begins with $$, so that single braces stay JSON and only double ones are
    /// replaced: {{Benches}} becomes the whole SetTarget stage.
    /// </summary>
    static readonly string Scripts = $"[{string.Join(", ",
        Script("no-saving", """{ "type": "SetWeak" }, { "type": "SaveAllow" }, { "type": "Pause" }"""),
        Script("no-market", """{ "type": "BlockWindow", "types": ["ShopWindow"] }, { "type": "Pause" }"""),
        Script("no-benches", $$"""{{Benches}}, { "type": "TutorialActonVisibility", "forced": true }, { "type": "Pause" }"""),
        Script("no-taps", $$"""{{Benches}}, { "type": "BlockEntity" }, { "type": "Pause" }"""),
        Script("no-interface", """{ "type": "MainUI" }, { "type": "Pause" }"""),
        Script("no-camera", """{ "type": "Ctrl", "permissions": "zoom" }, { "type": "Pause" }"""),
        Script("clear-unseen-field", $$"""{{Fields}}, { "type": "DropSecondaryTargets" }, { "type": "TutorialActonVisibility", "forced": true }, {{Fields}}, { "type": "Destroy", "waitForAnimation": true }"""),
        Script("walk-nowhere", """{ "type": "Wait", "seconds": 0.5 }, { "type": "MovePath", "path": {} }"""),
        Script("fly-away", """{ "type": "CameraMoveAt", "cameraTransformPosition": [900, 20, 900], "duration": 1 }"""),
        Script("lost", """{ "type": "SetUITarget", "objectPath": ["Nowhere/Nothing"] }, { "type": "PlayAnim" }, { "type": "UIOpen", "target": "ShopWindow" }, { "type": "UIClose" }, { "type": "CameraPath", "path": [{ "position": [1, 0, 1] }] }, { "type": "TargetsStore", "action": "load" }"""),
        Script("first-gem", """{ "type": "ConditionsOnItemCollected", "itemData": "gem", "count": 1000 }"""),
        Script("scene", $$"""{{Benches}}, { "type": "PlayCutscene", "target": "@new-land-scene", "isAsset": true, "waitForComplete": false, "endTargetPositions": ["House"] }"""),
        Script("two-lines", $$"""{{Benches}}, { "type": "StageDialog", "text": "lesson_hello" }, { "type": "StageDialog", "text": "lesson_sow_done" }, { "type": "StageDialog", "text": "lesson_bake_done", "doNotWait": true }"""),
        Script("harvest", $$"""{{Fields}}, { "type": "JobCollect", "oneIsEnough": false }"""),
        Script("build", """{ "type": "BuyItem", "entity": "field", "textClickShop": "lesson_build_shop" }"""),
        Script("hurry", $$"""{{Fields}}, { "type": "Speedup", "freeSpeedup": true }"""),
        Script("hint", """{ "type": "NoWindows", "ignorePointers": false }, { "type": "ShowAnimation" }"""),
        Script("advice", """{ "type": "Tell", "text": "lesson_hello" }"""),
        Script("waiting", """{ "type": "SetWeak" }, { "type": "SetUITarget", "objectPath": ["Nowhere"] }, { "type": "TargetActive" }"""))}]";

    /// <summary>
    /// Each script is paired with a question that is true as long as nothing has been taken. The
    /// questions are functions because they must be asked anew before, during and after the script,
    /// in a town that does not exist yet when this table is made.
    /// </summary>
    public static TheoryData<string, Func<bool>> Locks => new()
    {
        { "no-saving", () => !Player.GetSaveBlockerList().Contains("SaveAllowBlockers") },
        { "no-market", () => ShopWindow.instance!.CheckCanOpen() },
        { "no-benches", () => Bench.ViewObject != null },
        { "no-taps", () => Bench.GetData<ComponentMapObjectData>()!.IsClickable },
        { "no-camera", () => GameCamera.currentRestrictions == GameCamera.Restrictions.None },
        { "no-interface", () => !GUIManager.IsAnyUIHidden() },
    };

    /// <summary>
    /// Looked up at each use, so it follows whatever entities are current and holds on to none from
    /// an earlier town.
    /// </summary>
    static EntityBase Bench => PlayerEntities.Current.GetEntity("garden-bench")!;

    /// <summary>
    /// Functions can't be serialized for the test explorer, so the rows are read only when the test
    /// runs.
    /// </summary>
    [Theory, MemberData(nameof(Locks), DisableDiscoveryEnumeration = true)]
    public void Whatever_a_script_has_taken_is_there_again_however_it_ends(string script, Func<bool> isFree)
    {
        Enter();
        // Three ways to end from outside: stopping, breaking, and destroying the object the
        // tutorial sits on. They follow each other in one town, so whatever one of them left
        // locked would also spoil the next round.
        foreach (var end in new Action<Tutorial>[] { tutorial => tutorial.Stop(), tutorial => tutorial.Break(), tutorial => tutorial.SceneObject.DestroyNow() })
        {
            // Without this, a lock that was closed from the beginning would make the next check of
            // the round worthless.
            Assert.True(isFree());
            var tutorial = Begin(script);
            // No time passes after Begin, so the stages up to the Pause must have done their work
            // within that call.
            Assert.False(isFree());
            end(tutorial);
            Assert.True(isFree());
        }
    }

    [Fact]
    public void Nobody_gives_advice_to_somebody_who_is_placing_something()
    {
        Enter();
        // The drag has to begin before the script does, so that the advice finds the player busy
        // from its first moment. It is held back, not dropped: once the drag is cancelled, it must
        // still appear.
        Map.Instance.StartDrag(Thing("garden-bench"));
        Begin("advice");
        Play(1);
        Assert.False(UITutorialInterface.IsOpen());
        Map.Instance.DragCancel(true);
        Play(1);
        Assert.True(UITutorialInterface.IsOpen());
    }

    [Fact]
    public void No_hint_comes_while_the_player_is_shown_the_way_to_something()
    {
        Enter();
        // The camera is already showing the bench when the hint begins. Clicking the target ends
        // that, and only then may the window come.
        GameCamera.Instance.ShowObject(this, Bench, false);
        Begin("hint");
        Play(2);
        // Secondary windows count here too, so a hint that opened as one of them would be noticed.
        Assert.False(GUIManager.AnyWindowsOpened(ignoreSecondary: false));
        ExShow.ClickTarget();
        Play(1);
        Assert.True(GUIManager.IsWindowOpened<UITraningAnimation>());
    }

    [Fact]
    public void What_shrinks_is_what_goes()
    {
        Enter();
        // A copy of the list from before the script. The entities change while it runs, and the
        // checks need to know which field was the first.
        var fields = PlayerEntities.Current.GetEntities(EntityDatabase.Instance["field"]).ToList();
        Begin("clear-unseen-field");
        Play(2);
        // Only the first field may be gone. The script sets the fields as targets again just
        // before Destroy, so the object that shrinks and the entity that is removed could be
        // different ones.
        Assert.Equal(fields.Skip(1), PlayerEntities.Current.GetEntities(fields[1].EntityData));
        Assert.Equal(1, fields[1].ViewObjectTransform!.LocalScale.X, 0.01f);
        // Views are matched against the old list, so one left behind by the removed field would be
        // counted as well. With three fields at the start, two views must remain.
        Assert.Equal(fields.Count - 1, Scenes.FindAll<EntityView>().Count(view => fields.Exists(field => field == view.Entity)));
    }

    [Fact]
    public void Whoever_cannot_go_where_a_script_sends_him_goes_on_his_own_way()
    {
        Enter();
        Play(20);
        // By now some citizens should have come out. Only one with a living view object has a
        // position that can be followed.
        var citizen = EntityCitizen.Citizens.Find(citizen => citizen.ViewObject.IsAlive())!;
        var lesson = Begin("walk-nowhere");
        // The script names no target of its own. Its first stage waits for half a second, which
        // leaves time to add the citizen before MovePath begins with its empty path.
        lesson.Targets.Add(citizen);
        Play(1);
        Assert.False(lesson.IsPlaying());
        var places = new HashSet<Vector3>();
        for (var i = 0; i < 30; i++)
        {
            Play(1);
            places.Add(citizen.ViewObjectWorldPosition);
        }
        // Thirty samples of his position in a set: somebody who stands still gives one, somebody
        // who walks gives many. More than five leaves room for rests on the way.
        Assert.True(places.Count > 5);
    }

    /// <summary>
    /// One script sends the camera to 900, 20, 900, the other names an interface path that leads
    /// nowhere and then runs stages that would need a target or an open window. Neither may hang:
    /// both must be over after Play(3).
    /// </summary>
    [Theory]
    [InlineData("fly-away")]
    [InlineData("lost")]
    public void A_story_goes_on_whatever_is_missing(string script)
    {
        Enter();
        var tutorial = Begin(script);
        Play(3);
        Assert.False(tutorial.IsPlaying());
    }

    [Fact]
    public void What_is_gained_on_a_visit_counts_at_home()
    {
        Enter();
        var tutorial = Begin("first-gem");
        // Another player becomes the active one, as on a visit. The script was begun before that
        // and asks for exactly the 1000 gems that are added next.
        Player.Active = Player.Create();
        PlayerItems.Current.AddItem(new Item(Item.GemID, 1000), null, ProcessMethod.NoCheck, DisplayType.Normal);
        Assert.True(tutorial.IsPlaying());
        Player.Active = Player.Current;
        // No frame passes between coming home and this check, so the gems must be noticed without
        // one.
        Assert.False(tutorial.IsPlaying());
    }

    [Fact]
    public void Whoever_acts_in_a_scene_that_begins_anew_comes_home_after_it()
    {
        Enter();
        var view = Bench.ViewObject!.Transform;
        // Noted before the scene begins, because the scene moves the bench under another parent.
        var (home, name) = (view.Parent, view.SceneObject.Name);
        var tutorial = Begin("scene");
        Play(0.5);
        Assert.NotEqual(home, view.Parent);
        // Begun a second time while the bench is still in the scene. If its place there were now
        // taken for its home, it would not return to the real one.
        tutorial.Begin();
        Play(30);
        Assert.Equal((home, name), (view.Parent, view.SceneObject.Name));
        Assert.DoesNotContain(Scenes.FindAll<Director>(), director => director.IsPlaying);
    }

    [Fact]
    public void Every_line_is_read_once_even_if_one_leads_to_the_next()
    {
        Enter();
        var read = new List<string>();
        // When "third" is shown, "first" is still up and is finished on the spot. Its callback
        // shows "second", which has to give way in turn and so is read at once. That is why the
        // list already holds "second" before anything is clicked.
        Say("first", () => Say("second", () => read.Add("second")));
        Say("third", () => read.Add("third"));
        Assert.Equal(["second"], read);
        Play(0.5);
        Click("Next");
        // The click must count at once. The exact list is compared only after more time has
        // passed, so that a line read twice while the window closes is found too.
        Assert.False(read.Count < 2);
        Play(0.5);
        Assert.Equal(["second", "third"], read);
        Assert.False(UITutorialInterface.IsOpen());

        static void Say(string line, Action onNext) => UITutorialInterface.Show(line, onNext, TutorialPosition.TopLeft, false, null, false);
    }

    [Fact]
    public void Nobody_talks_of_the_shop_over_a_window_that_came_by_itself()
    {
        Enter();
        Begin("build");
        Play(1);
        Assert.Contains("lesson_build_shop".Localize(), TextsInSight());
        // This window opens without the player asking for it. The talk of the shop has to vanish
        // while it is up and return when it closes, with the script still at the same stage.
        UILevelUpInterface.Show(2);
        Play(1);
        Assert.DoesNotContain("lesson_build_shop".Localize(), TextsInSight());
        WindowBase.Close<UILevelUpInterface>();
        Play(1);
        Assert.Contains("lesson_build_shop".Localize(), TextsInSight());
    }

    [Fact]
    public void Whoever_talks_of_the_shop_stands_beside_it()
    {
        // Set before the town is entered, so that the interface is laid out for this small size
        // from the start.
        Screen.SetSize(new(800, 600));
        Enter();
        ShopWindow.Show(EntityDatabase.Instance["field"]!);
        Play(1);
        UITutorialInterface.Show("here", null, TutorialPosition.TopRight, false, null, false);
        Play(1);
        // The left edge of what holds the text must lie to the right of the middle of the shop's
        // Close button. If the button reaches from 700 to 740, its middle is 720: a bubble that
        // begins at 730 passes, one that begins at 710 fails.
        Assert.True(Sides((RectTransform)UIProbe.Find("here")!.Transform.Parent!).Min() > Sides((RectTransform)UIProbe.Find("Close", ShopWindow.instance!.SceneObject)!.Transform).Average());

        // The horizontal pixels of the left and the right edge, in that order. Both things are
        // measured on the screen because their own coordinates belong to different parents.
        static float[] Sides(RectTransform thing) =>
            [.. new[] { thing.Rect.Min, thing.Rect.Max }.Select(corner => GUIManager.Camera!.WorldToScreen(thing.ToWorld(new(corner, 0))).X)];
    }

    [Fact]
    public void Whoever_has_more_to_say_is_heard_to_the_end()
    {
        Enter();
        var tutorial = Begin("two-lines");
        // The last line is marked doNotWait, yet it has to come into sight like the others and be
        // clicked away. Afterwards no bubble may be left open.
        foreach (var line in new[] { "lesson_hello", "lesson_sow_done", "lesson_bake_done" })
        {
            Play(1);
            Assert.Contains(line.Localize(), TextsInSight());
            Click("Next");
        }
        Play(1);
        Assert.False(tutorial.IsPlaying());
        Assert.Empty(BubbleDialog.Opened);
    }

    [Fact]
    public void Whoever_lets_go_too_early_is_led_there_again()
    {
        Enter();
        var failed = 0;
        TutorialPrefabJobAction.TutorialJobActionFail += _ => failed++;
        var tutorial = Begin("harvest");
        Play(2);
        // Taken once and used by both sweeps, so the camera has to stand still from here on.
        var fields = tutorial.Targets.ConvertAll(field => PixelOf(field.ViewObjectWorldPosition));
        // With no fields to pass over, the basket is only drawn to the left side and let go. That
        // counts as one failure, closes the feed window and brings back the arrow as the only
        // floating element.
        Sweep([]);
        Assert.Equal(1, failed);
        Assert.Null(UIFeedBase.CurrentFeedWindow);
        Assert.IsType<TutorialArrow>(Scenes.FindAll<FloatingElement>().Single());
        // The script has oneIsEnough set to false, so the basket must pass over all targets before
        // it is let go. The count of failures stays at one.
        Sweep(fields);
        Assert.Equal(1, failed);
        Assert.False(tutorial.IsPlaying());

        void Sweep(List<Vector2> over)
        {
            Click(fields[0]);
            Play(1);
            // The basket exists only once the click on the field has opened the feed window, so
            // its place is looked up in each sweep.
            var basket = UIProbe.PixelOf(UIFeedBase.CurrentFeedWindow!.GetInChildren<DragItemPrefab>()!.SceneObject);
            Press(basket);
            // The way begins at pixel 40 from the left, at the basket's own height. For two fields
            // the stops are the edge, the first field and the second.
            foreach (var place in over.Prepend(basket with { X = 40 }))
            {
                Move(place);
                Play(0.5);
            }
            Release();
            Play(2);
        }
    }

    [Fact]
    public void Whoever_is_taught_to_hurry_can_do_so_wherever_something_grows()
    {
        Enter();
        // The second field, not the first, so that a script which only cares for its first target
        // would fail.
        var field = PlayerEntities.Current.GetEntities<EntityFarm>()[1];
        var jobs = field.GetData<ComponentJobQueueData>()!;
        jobs.ClearDrop();
        jobs.AddJob(ItemDatabase.Instance["wheat"]!);
        // Of what was spent to the last piece, nothing is left in a saved game.
        PlayerItems.Current.GetStorage(Item.GemID).Items.RemoveAll(item => item.id == Item.GemID);
        var tutorial = Begin("hurry");
        Play(2);
        Click(PixelOf(field.ViewObjectWorldPosition));
        Play(1);
        // Clicks whatever the single floating pointer points at, so the test also proves that it
        // leads to the right place. The player has no gems now, so the job can only be finished if
        // it costs nothing.
        Click(UIProbe.PixelOf(Scenes.FindAll<FloatingElement>().Single().Target!.SceneObject));
        Play(1);
        Assert.True(jobs.GotDrop());
        Assert.False(tutorial.IsPlaying());
    }

    [Fact]
    public void Fifty_scripts_that_wait_leave_no_garbage()
    {
        Enter();
        Play(30);
        var before = Garbage();
        for (var i = 0; i < 50; i++)
            Begin("waiting");
        Play(1);
        // Fewer than 400 bytes more in a frame for all fifty. One small object takes 24 bytes on a
        // 64-bit runtime, so if each script made just one per frame, that would already be 1200.
        Assert.True(Garbage() - before < 50 * 8);

        // The smallest of five frames, since other things in the town may allocate now and then.
        // What a waiting script costs in every frame remains in the smallest too.
        static long Garbage() => Enumerable.Range(0, 5).Min(_ => GarbageOf(() => Frames(1)));
    }

    /// <summary>
    /// The name serves as the id by which Begin finds the script and also as its savegameKey.
    /// </summary>
    static string Script(string name, string stages) =>
        $$"""{ "id": "{{name}}", "type": "Template", "components": [{ "type": "Tutorial", "savegameKey": "{{name}}", "stages": [{{stages}}] }] }""";

    /// <summary>
    /// Works on a copy of the template, so a script can be begun many times without the runs
    /// sharing their state. Short stages may already be over when this returns.
    /// </summary>
    static Tutorial Begin(string script)
    {
        var tutorial = Assets.Get<Template>(script).Copy<Tutorial>();
        tutorial.Begin();
        return tutorial;
    }
}
