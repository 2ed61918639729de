/*
 * Runs tutorial scripts written as JSON and compares what they have said, gathered in Told, with
 * what is expected at certain times. Begin wraps the stages into a lesson by means of Lesson,
 * opens a game with it, copies the template and starts the tutorial. Tests then let time pass, or
 * complete stages by hand where a Pause holds the script. Two small branches at the end,
 * Improvised and Idle, do in code what JSON can not express.
 */
namespace Tervik.World.Tests.Lessons;

public class ScriptTests : Hamlet
{
    const string Wait = """{ "type": "Wait", "seconds": 1 }""";

    /// <summary>
    /// An empty Prefab is passed at once. Parallel waits for all its branches, so "c" comes after
    /// the late "a"; with anyIsFine the quick "b" is enough and "a" is never said. A GoTo without a
    /// target goes no further, just as a Pause does.
    /// </summary>
    [Theory]
    [InlineData($$"""{{Tell}} "a" }, {{Wait}}, {{Tell}} "b" }""", "a", "a b")]
    [InlineData($$"""{ "type": "Prefab", "stages": [{{Tell}} "a" }, {{Wait}}, {{Tell}} "b" }] }, {{Tell}} "c" }""", "a", "a b c")]
    [InlineData($$"""{ "type": "Prefab" }, {{Tell}} "a" }""", "a", "a")]
    [InlineData($$"""{ "type": "Parallel", "stages": [{ "stages": [{{Wait}}, {{Tell}} "a" }] }, { "stages": [{{Tell}} "b" }] }] }, {{Tell}} "c" }""", "b", "b a c")]
    [InlineData($$"""{ "type": "Parallel", "anyIsFine": true, "stages": [{ "stages": [{{Wait}}, {{Tell}} "a" }] }, { "stages": [{{Tell}} "b" }] }] }, {{Tell}} "c" }""", "b c", "b c")]
    [InlineData($$"""{ "type": "GoTo", "target": "end" }, {{Tell}} "a" }, { "name": "end", "type": "Tell", "text": "b" }""", "b", "b")]
    [InlineData($$"""{{Tell}} "a" }, { "type": "Pause" }, {{Tell}} "b" }""", "a", "a")]
    [InlineData($$"""{{Tell}} "a" }, { "type": "GoTo" }, {{Tell}} "b" }""", "a", "a")]
    public void Stages_play_one_after_the_other(string stages, string atOnce, string later)
    {
        Begin(stages);
        Assert.Equal(atOnce, string.Join(' ', Told));
        // Half a second more than the one Wait in the scripts, so whatever comes after it has had
        // its turn.
        Play(1.5);
        Assert.Equal(later, string.Join(' ', Told));
    }

    [Fact]
    public void A_script_can_turn_in_a_circle()
    {
        var tutorial = Begin($$"""{ "name": "start", "type": "Tell", "text": "a" }, {{Wait}}, { "type": "GoTo", "target": "start" }""");
        // "a" is said at 0, 1, 2 and 3 seconds, which makes four within 3.5. After Stop three more
        // seconds must add none.
        Play(3.5);
        Assert.Equal(["a", "a", "a", "a"], Told);
        tutorial.Stop();
        Play(3);
        Assert.Equal(4, Told.Count);
    }

    [Theory]
    [InlineData("""{ "type": "Prefab", """)]
    [InlineData("""{ "type": "Parallel", "stages": [{ """)]
    public void A_script_that_was_broken_off_leaves_nothing_out_the_next_time(string branch)
    {
        // Both beginnings are completed by the same stages. The one with Parallel has opened a
        // list and an object more, so it needs one more pair of closing brackets.
        var tutorial = Begin($$"""{{branch}} "stages": [{{Tell}} "a" }, {{Wait}}, {{Tell}} "b" }, { "type": "Pause" }] }""" + (branch.Contains("Parallel") ? "] }" : ""));
        // By now "a" and "b" are told and the branch stands at its Pause, with its place in the
        // middle of the list.
        Play(1.5);
        tutorial.Stop();
        // The branch has to start from its first stage again. Had it kept its old place, "a" or
        // "b" would be missing from the second round.
        tutorial.Begin();
        Assert.Equal(["a", "b", "a"], Told);
        Play(1.5);
        Assert.Equal(["a", "b", "a", "b"], Told);
        Assert.True(tutorial.IsPlaying());
    }

    [Fact]
    public void A_tutorial_keeps_the_game_from_being_saved_unless_it_is_weak()
    {
        // SetWeak sits behind the first Wait and inside a branch, so the lesson blocks saving for
        // one second and then lets go, though the change comes from a nested stage.
        var tutorial = Begin($$"""{{Wait}}, { "type": "Prefab", "stages": [{ "type": "SetWeak" }, {{Wait}}] }""");
        Assert.Equal("\nTutorialsBlocked: lesson", Player.GetSaveBlockerList().Replace("Save Blockers: ", ""));
        Assert.Equal(1, SDK.Tutorial.Tutorials.PlayCount(tutorial));
        Play(1.2);
        Assert.Equal("", Player.GetSaveBlockerList());
        // The count in memory is 1 from the start on, but a lesson that still plays is left out of
        // the save. It appears there once both Waits are over.
        Assert.Equal("{}", SDK.Tutorial.Tutorials.Current.Serialize().ToJsonString());
        Play(1.2);
        Assert.False(tutorial.IsPlaying());
        Assert.Equal("""{"lesson":1}""", SDK.Tutorial.Tutorials.Current.Serialize().ToJsonString());
        // The new round blocks saving again, as it stands before SetWeak. Destroying the tutorial
        // has to take that block away, or the game could not be saved any more.
        tutorial.Begin();
        tutorial.SceneObject.DestroyNow();
        Assert.Equal("", Player.GetSaveBlockerList());
    }

    [Fact]
    public void A_tutorial_for_new_players_begins_once()
    {
        Open("", Lesson("""{ "type": "Tell", "text": "hello" }""", "once"));
        Assets.Get<Template>("lesson").Copy();
        SDK.Tutorial.Tutorial.Existing[0].TryBegin();
        SDK.Tutorial.Tutorial.Existing[0].TryBegin();
        Assert.Equal(["hello"], Told);
        // That the lesson has been played must come back from the save. Told starts over with the
        // new game, so the empty list speaks for this run alone.
        Reopen("", Lesson("""{ "type": "Tell", "text": "hello" }""", "once"));
        Assets.Get<Template>("lesson").Copy();
        SDK.Tutorial.Tutorial.Existing[0].TryBegin();
        Assert.Empty(Told);
    }

    [Fact]
    public void Another_saved_game_ends_what_is_playing_and_puts_right_what_it_changed()
    {
        // The path leads to the child After, whose own tutorial says "put right".
        var tutorial = Begin($$"""{ "type": "ExecuteOnEnd", "actions": "/After" }, {{Wait}}, {{Tell}} "late" }""");
        var ended = 0;
        SDK.Tutorial.Tutorials.OnEnd += (_, _) => ended++;
        // Loading breaks the script off: its cleaning up still runs, the stage behind the Wait
        // does not, and OnEnd stays silent because the lesson was not finished.
        Player.Current.Load();
        Play(2);
        Assert.Equal(["put right"], Told);
        Assert.False(tutorial.IsPlaying());
        Assert.Equal(0, ended);
    }

    [Fact]
    public void Targets_are_out_of_reach_while_a_stage_wants_that()
    {
        // The last Pause keeps the tutorial playing, so the targets return because the Wait is
        // over and not because everything is.
        var tutorial = Begin("""{ "type": "Pause" }, { "type": "Wait", "temporaryRemoveTargets": true }, { "type": "Pause" }""");
        var thing = new SceneObject("sign");
        tutorial.UITargets.Add(thing);
        tutorial.Stage!.Complete();
        Assert.Empty(tutorial.UITargets);
        Play(1.2);
        Assert.Equal([thing], tutorial.UITargets);
    }

    [Fact]
    public void Stages_that_code_adds_play_once_and_go_with_their_branch()
    {
        // The first round enters the branch from the front, the later ones through the GoTo behind
        // the second Pause. Each adds one line to Told.
        var tutorial = Begin("""{ "type": "Pause" }, { "name": "again", "type": "Improvised" }, { "type": "Pause" }, { "type": "GoTo", "target": "again" }""");
        var branch = tutorial.GetInChildren<Improvised>()!;
        for (var round = 1; round <= 3; round++)
        {
            tutorial.Stage!.Complete();
            Frames(2);
            Assert.Equal(round, Told.Count);
            // The added stage has to vanish from the list and from the object as well. Otherwise
            // each round would leave one behind and the next would play it too.
            Assert.Equal((0, 2), (branch.Stages.Count, branch.SceneObject.Components.Count));
        }
        Assert.Equal("less_Improvised", branch.instanceName);
    }

    [Theory]
    [InlineData("""{ "type": "Prefab", "stages": [{ "type": "Pause" }, { "type": "Tell" }] }""")]
    [InlineData("""{ "type": "Parallel", "stages": [{ "stages": [{ "type": "Pause" }, { "type": "Tell" }] }] }""")]
    public void What_is_done_before_its_turn_sets_nothing_off(string branch)
    {
        var tutorial = Begin($$"""{ "type": "Pause" }, {{branch}}, { "type": "Tell" }""");
        // In a Parallel the branch lies one level deeper, so both cases end up with the Prefab
        // that holds the inner Pause.
        var early = tutorial.Stages[1] is TutorialParallel parallel ? parallel.Stages[0] : (TutorialPrefab)tutorial.Stages[1];
        // The tutorial still stands at its first Pause. Neither the Tell in the branch nor the one
        // behind it may follow from this.
        early.Stages[0].Complete();
        Assert.Empty(Told);
    }

    [Fact]
    public void A_stage_that_is_done_with_a_delay_does_not_end_the_one_that_plays_by_then()
    {
        var branch = (TutorialPrefab)Begin("""{ "type": "Prefab", "stages": [{ "type": "Pause" }, { "type": "Pause" }, { "type": "Tell" }] }""").Stage!;
        branch.Stages[0].CompleteDelayed(0.5f);
        // The script has moved on before the half second is over. The late completion belongs to
        // the first Pause and must not release the second, behind which the Tell waits.
        branch.StateChange(branch.Stages[1]);
        Play(1);
        Assert.Empty(Told);
    }

    [Fact]
    public void A_branch_that_is_done_as_it_begins_plays_nothing()
    {
        // Idle completes in OnBegin, before its first stage could play. The Pause in the other
        // branch keeps the Parallel open meanwhile.
        Begin($$"""{ "type": "Parallel", "stages": [{ "type": "Idle", "stages": [{{Tell}} "a" }] }, { "stages": [{ "type": "Pause" }] }] }""");
        Assert.Empty(Told);
    }

    [Theory]
    [InlineData(1.5f, "Wait for 1.5 seconds")]
    [InlineData(0, "Wait for update")]
    public void Stages_name_themselves_the_same_in_every_country(float seconds, string name)
    {
        // German writes 1,5 with a comma, so a name made with the current culture would differ
        // from the expected one.
        System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
        Assert.Equal(name, new TutorialActionWait { Seconds = seconds }.name);
        System.Globalization.CultureInfo.CurrentCulture = System.Globalization.CultureInfo.InvariantCulture;
    }

    /// <summary>
    /// Left open on purpose: whoever uses it adds the text and the closing brace.
    /// </summary>
    const string Tell = """{ "type": "Tell", "text": """;

    SDK.Tutorial.Tutorial Begin(string stages)
    {
        // With the start "none" the lesson does not begin by itself, so the call below is what
        // sets it off.
        Open("", Lesson(stages));
        var tutorial = Assets.Get<Template>("lesson").Copy<SDK.Tutorial.Tutorial>();
        tutorial.Begin();
        return tutorial;
    }

    /// <summary>
    /// The key "lesson" is what the tests find in the list of save blockers and in the saved
    /// counts.
    /// </summary>
    static (string, string) Lesson(string stages, string start = "none") => ("lesson", $$"""
        {
          "type": "Template", "components": [{ "type": "Tutorial", "savegameKey": "lesson", "autoStart": "{{start}}", "stages": [{{stages}}] }],
          "children": [{ "name": "After", "components": [{ "type": "Tutorial", "stages": [{ "type": "Tell", "text": "put right" }] }] }]
        }
        """);

    [StageName("Tests/Improvised")]
    sealed class Improvised : TutorialPrefab
    {
        /// <summary>
        /// The stage is added while the branch begins, and that has to be early enough: an empty
        /// Prefab would be passed without a word.
        /// </summary>
        protected override void OnBegin() => AddStage<Tell>(-1).Text = "made up";
    }

    sealed class Idle : TutorialPrefab
    {
        protected override void OnBegin() => Complete();
    }
}
