/*
 * Runs a small tutorial of its own, in which a tree is to be cleared with an axe, to see that its
 * hints come back until the work is done. The script goes to SweepRun as a file, and the test then
 * plays the lesson through taps and a sweep.
 */
using System.Text;

namespace Tervik.Town.Tests.Lessons;

public class ClearingLessonTests() : SweepRun(("scripts.json", Encoding.UTF8.GetBytes(Script)))
{
    const string Script = """
        [{ "id": "clearing", "type": "Template", "components": [{ "type": "Tutorial", "savegameKey": "clearing", "stages": [
          { "type": "SetTarget", "entities": ["oak"], "order": "cameraDistance" }, { "type": "DropSecondaryTargets" }, { "type": "CameraMove", "waitForAnimation": true },
          { "type": "CollectEntity", "dragItem": "axe", "textTap": "lesson_harvest_tap", "textSwap": "lesson_harvest_sweep", "speakerObject": "basil" }
        ] }] }]
        """;

    [Fact]
    public void Clearing_is_shown_again_until_it_is_done()
    {
        var lesson = Assets.Get<Template>("clearing").Copy<Tutorial>();
        lesson.Begin();
        Play(3);
        var tree = Assert.Single(lesson.Targets);
        // The first round closes the window, so the arrow has to return; the second leaves it
        // open, because the sweep below drags the axe out of it.
        for (var i = 0; i < 2; i++)
        {
            Assert.IsType<TutorialArrow>(Pointer());
            Tap(tree);
            Play(1);
            Assert.IsType<TutorialHand>(Pointer());
            if (i > 0)
                break;
            UIFeedBase.CurrentFeedWindow!.Close();
            Play(2);
        }
        Sweep(The("axe"), tree);
        Play(3);
        Assert.True(tree.IsDestroyed);
        Assert.False(lesson.IsPlaying());
        Assert.Empty(Scenes.FindAll<FloatingElement>());

        static FloatingElement Pointer() => Scenes.FindAll<FloatingElement>().Single(pointer => pointer.IsActive);
    }
}
