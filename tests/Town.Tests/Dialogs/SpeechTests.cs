/*
 * Checks what people in the town say, in bubbles beside them and in the tutorial window with its
 * portrait. Say puts a text over a thing and writes it into heard when its callback runs, be it
 * because the player went on, another text took its place or Hide took it back. Tests place the
 * speaker on the screen by moving the camera, then look at the texts or the drawn shapes.
 */
namespace Tervik.Town.Tests.Dialogs;

public class SpeechTests : TownRun
{
    readonly List<string> heard = [];

    public SpeechTests() => Enter();

    [Fact]
    public void A_speaker_waits_for_the_player_and_goes_on_when_somebody_else_has_his_say()
    {
        var first = Say("cottage", "Good morning!");
        Play(0.5);
        Assert.Contains("Good morning!", TextsInSight());
        // The same speaker keeps his bubble. The text that it replaces counts as heard, so whoever
        // waits for it isn't left hanging.
        Assert.Same(first, Say("cottage", "Still here?"));
        Assert.Equal(["Good morning!"], heard);
        GameCamera.Instance.ShowInstant(Thing("cottage").Transform.Position, false);
        Play(0.5);
        Click("Next");
        Assert.Equal(["Good morning!", "Still here?"], heard);
        Play(0.5);
        Assert.Empty(BubbleDialog.Opened);
    }

    [Fact]
    public void No_other_bubble_hides_what_somebody_says()
    {
        Say("cottage", "Good morning!");
        var nearer = new SceneObject("Nearer");
        nearer.Transform.Position = Thing("cottage").Transform.Position + new Vector3(2, 0, 2);
        var sign = Bubbles.BPrefab<BubbleText>()!;
        Bubbles.ShowCustom(nearer.Transform, "sign", sign);
        sign.Set("For sale");
        GameCamera.Instance.ShowInstant(nearer.Transform.Position, false);
        Play(0.5);
        // The texts come in drawing order, so the speech has to be last, above the sign, though
        // the sign stands nearer.
        Assert.Equal(["For sale", "Good morning!"], TextsInSight().Where(text => text is "For sale" or "Good morning!"));
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.15f)]
    [InlineData(0.9f)]
    public void What_somebody_says_points_at_him_wherever_he_stands_on_the_screen(float across)
    {
        var speaker = Thing("cottage").Transform.Position;
        // The way on the ground from the middle of the screen to the wanted point. A camera moved
        // back by it shows the speaker there: 0.5 gives no shift, 0.15 puts him far to the left.
        var way = GameCamera.PointScreen2World(Screen.Size * new Vector2(across, 0.5f)) - GameCamera.PointScreen2World(Screen.Size / 2);
        Say("cottage", "Good morning!");
        GameCamera.Instance.ShowInstant(speaker - way, false);
        Play(2);
        // Brings the vertices up to date before they are read below.
        DrawList.Refresh();
        var shape = UIProbe.Find("Good morning!")!.GetInParents<Shape>()!;
        var below = Canvas.ToScreen(shape.Rect, shape.Rect.Rect.Min).Y;
        // Vertices in the bubble's colour more than 5 pixels below its box can only belong to the
        // tail; the lowest of them is its tip.
        var tail = DrawList.Vertices.ToArray().Where(vertex => vertex.Color == shape.Color.ToBytes() && vertex.Position.Y < below - 5).ToList();
        Assert.Equal(PixelOf(speaker).X, tail.MinBy(vertex => vertex.Position.Y).Position.X, 12f);
    }

    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(0.98f, true)]
    public void Who_is_hardly_seen_at_the_edge_of_the_screen_shows_himself_beside_his_words(float across, bool hasPortrait)
    {
        var speaker = Thing("cottage");
        var way = GameCamera.PointScreen2World(Screen.Size * new Vector2(across, 0.5f)) - GameCamera.PointScreen2World(Screen.Size / 2);
        GameCamera.Instance.ShowInstant(speaker.Transform.Position - way, false);
        Play(0.5);
        UITutorialInterface.Show("Good morning!", null, TutorialPosition.TopLeft, false, speaker.View.Entity, false);
        Assert.Equal(hasPortrait, HasPortrait());
        // Moves the speaker out of sight in both cases. At 0.5 the way is zero, so the fixed 20
        // units have to do it.
        GameCamera.Instance.ShowInstant(speaker.Transform.Position - 4 * way - new Vector3(20, 0, 20), false);
        Play(0.5);
        Assert.True(HasPortrait());

        static bool HasPortrait() => GUIManager.GetWindow<UITutorialInterface>()!.SceneObject.GetInChildren<MobPrefabPool>() != null;
    }

    [Fact]
    public void A_speaker_of_whom_there_is_only_a_template_has_a_portrait_too()
    {
        // This is the template's root and not somebody in the town, so there is no place on the
        // screen to point at.
        var look = EntityDatabase.Instance["postman"]!.prefab!.Root;
        UITutorialInterface.Show("Good morning!", null, TutorialPosition.TopLeft, false, look, false);
        Assert.Equal(look.Name, GUIManager.GetWindow<UITutorialInterface>()!.SceneObject.GetInChildren<MobPrefabPool>()!.CurrentPrefab?.Name);
    }

    [Fact]
    public void Only_what_was_said_for_somebody_or_nobody_is_taken_back()
    {
        var tutorial = Scenes.Find<Tutorial>()!;
        Say("cottage", "For nobody");
        Say("barn", "For the tutorial", tutorial);
        // A tutorial that owns neither text takes back only the one without an owner; null takes
        // back the other as well.
        BubbleDialog.Hide(new SceneObject("Other").Add<Tutorial>());
        Assert.Equal(["For nobody"], heard);
        BubbleDialog.Hide(null);
        Assert.Equal(["For nobody", "For the tutorial"], heard);
    }

    [Fact]
    public void The_first_of_two_buttons_cancels_and_the_second_confirms()
    {
        // This list hides the field of the same name.
        var (barn, heard) = (Thing("barn").SceneObject, new List<string>());
        Bubbles.ShowCustom(barn.Transform, "choice", BubblesObsolete.BIcon(Icons.cancel, () => heard.Add("no"))!, BubblesObsolete.BIcon(Icons.ok, () => heard.Add("yes"))!);
        // Tapped in the opposite order to the one in which they were given, so "yes" before "no"
        // proves that each is found by its role.
        BubblesObsolete.GetConfirmBubble(barn)!.OnTap();
        BubblesObsolete.GetCancelBubble(barn)!.OnTap();
        Assert.Equal(["yes", "no"], heard);
    }

    BubbleDialog Say(string who, string text, ITutorialStageController? owner = null) =>
        BubbleDialog.Show(Thing(who).View.Entity, owner, text, false, true, () => heard.Add(text))!;
}
