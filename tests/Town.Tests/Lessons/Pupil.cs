using Tervik.Town.Tests.Playing;

namespace Tervik.Town.Tests.Lessons;

/// <summary>
/// Somebody who understands nothing of farming. He reads what he is told, does with his own hand what a hand shows him and taps what an arrow points at;
/// only when nobody shows him anything he goes on with what he has seen. The game may be closed under his hands whenever a stage of a lesson begins.
/// </summary>
sealed class Pupil(int seed, bool follows, bool closes) : Newcomer(seed, restless: 0)
{
    /// <summary>Seconds in which a hand shows its whole way.</summary>
    const double Look = 5;

    /// <summary>How often he does as he is shown before he tries something else.</summary>
    const int Obedience = 4;

    readonly HashSet<string> closedAt = [];
    (string What, int Times) shown;
    bool isPlaying, isToClose;

    /// <summary>The lessons that he has had, by their names.</summary>
    public HashSet<string> Learned { get; } = [];

    public int Closed => closedAt.Count;

    /// <summary>Plays until he has had all lessons.</summary>
    public void Learn(int count)
    {
        for (var deeds = 0; Learned.Count < count; deeds++)
        {
            if (deeds > 2500)
                throw new InvalidOperationException($"Only {string.Join(", ", Learned)}. In sight: {string.Join(", ", TextsInSight())}.\n{Diary}");
            try
            {
                isPlaying = true;
                if (Decide() is { } deed)
                    Page.Deeds.Add(deed);
                else
                    Idle();
            }
            catch (Closing)
            {
                (isPlaying, isToClose) = (false, false);
                Leave();
            }
        }
    }

    protected override string? Decide() => (follows ? Listen() : null) ?? base.Decide();

    protected override void Pass(double seconds)
    {
        for (var left = seconds; left > 0; left -= 0.1)
        {
            base.Pass(Math.Min(left, 0.1));
            if (isPlaying && isToClose)
                throw new Closing();
        }
    }

    protected override void Enter()
    {
        // In the base's constructor nothing of this one is there yet.
        TutorialStage.OnStageBegin += stage =>
        {
            if (closes && stage.Root is Tutorial { SceneObject: var lesson } && IsLesson(lesson))
                isToClose |= closedAt.Add($"{lesson.Name} {stage.Owner.GetStages().IndexOf(stage)} {stage.name}");
        };
        Tutorials.OnEnd += (lesson, _) =>
        {
            if (IsLesson(lesson.SceneObject))
                Learned.Add(lesson.SceneObject.Name);
        };
        base.Enter();
    }

    static bool IsLesson(SceneObject thing) => thing.Transform.Parent?.Name == "Lessons";

    string? Listen()
    {
        if (UITutorialInterface.IsOpen() && TryTap("Next", UITutorialInterface.NextButton!.Transform.Parent!.SceneObject))
            return "reads";
        if (Scenes.FindAll<FloatingElement>().Find(pointer => pointer.IsActive && pointer.Get<Canvas>() is not { IsEnabled: false }) is not { } pointer)
            return null;
        // Whatever covers the town has to be dealt with first.
        if (pointer.Target is not RectTransform && Answer() is { } answer)
            return answer;
        var what = $"{pointer.GetType().Name} {pointer.Target?.Name}";
        shown = shown.What == what ? (what, shown.Times + 1) : (what, 0);
        if (shown.Times > Obedience)
        {
            // Perhaps there is something else to do first.
            if (shown.Times > 3 * Obedience)
                shown = default;
            return null;
        }
        if (pointer is TutorialHand)
            Imitate(pointer);
        else
            Tap(pointer is TutorialArrow ? Beyond(pointer) : UIProbe.PixelOf(pointer.SceneObject));
        TryTap("Confirm");
        return $"follows {what}";
    }

    /// <summary>An arrow's tip only touches what it means.</summary>
    static Vector2 Beyond(FloatingElement arrow)
    {
        var picture = (RectTransform)arrow.Transform.Children[0];
        var place = GUIManager.Camera!.WorldToScreen(picture.ToWorld(new(picture.Rect.Center.X, picture.Rect.Min.Y - picture.Size.Y / 4, 0)));
        return new(place.X, place.Y);
    }

    /// <summary>Watches the hand, and moves as it does.</summary>
    void Imitate(FloatingElement hand)
    {
        var way = new List<Vector2>();
        for (var time = 0.0; time < Look && hand.IsActive; time += 0.1)
        {
            Pass(0.1);
            var place = UIProbe.PixelOf(hand.SceneObject);
            // It begins again where it began.
            if (way.Count > 8 && Vector2.Distance(place, way[0]) < 2 && Vector2.Distance(way[^1], way[0]) > 20)
                break;
            way.Add(place);
        }
        if (way.Count == 0)
            return;
        if (way.TrueForAll(place => Vector2.Distance(place, way[0]) < 20))
            Tap(way[0]);
        else
            Sweep(way.Find(place => Vector2.Distance(place, way[0]) < 2), way);
    }

    sealed class Closing : Exception;
}
