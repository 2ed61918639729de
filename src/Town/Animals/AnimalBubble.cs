/*
 * Shows the wants of a yard's animals, one at a time. The coroutine Check goes round the units
 * without end; for one with a need it calls Listen, then ShowBubble, waits, hides the bubble and
 * pauses. Meanwhile UpdatePosition keeps the bubble on the animal. If the need is met early,
 * HideEarly plays the hiding clip and clears currentAnimal, by which Check knows that this is
 * done. Disabling drops the subscription and the routines, and enabling starts the round again.
 */
namespace Tervik.Town.Animals;

/// <summary>Pops up over one animal of a yard after the other and tells what it wants: its food, or that somebody collects.</summary>
public sealed class AnimalBubble : Bubble
{
    const string ShowClip = "Show", HideClip = "Hide";
    const float delayDuration = 3;
    const float pauseMin = 8, pauseMax = 12;
    const float FirstPauseMin = 2, FirstPauseMax = 5;

    /// <summary>An earlier time means that the clock isn't set yet.</summary>
    const int minSkipGlobal = 10;

    [Designer] Image image = null!;

    /// <summary>The part that can be seen, and moves.</summary>
    [Designer] Transform MyTransform = null!;
    [Designer] ClipPlayer MyAnimation = null!;

    EntityYard? currentYard;

    /// <summary>Whose needs are shown, for as long as they last.</summary>
    ComponentJobQueueData? currentAnimal;
    Routine? following;

    static AnimalBubble() => Statics.OnReset(() => OnYardNotification = null);

    public static event Action<EntityBase>? OnYardNotification;

    public bool BubbleVisible => MyTransform.SceneObject.IsOn;

    static WaitSeconds Pause => Wait.Seconds(Chance.Range(pauseMin, pauseMax));

    public void Init(EntityYard yard)
    {
        currentYard = yard;
        // When inactive, only the yard is kept, and OnEnable starts the round later.
        if (IsActive)
            Run(Check());
    }

    public void ShowBubble(Sprite? icon)
    {
        // Listen must have set currentAnimal before this.
        var parent = currentAnimal!.Entity.BubbleNode!.Transform;
        MyTransform.SceneObject.IsOn = true;
        // Placed at once, because UpdatePosition first moves it at the end of a frame.
        MyTransform.Position = parent.Position;
        image.Sprite = icon;
        OnYardNotification?.Invoke(currentYard!);
        MyAnimation.Play(ShowClip);
        this.StartCoroutine(UpdatePosition(parent), ref following);
    }

    public void Unsubscribe()
    {
        if (currentAnimal == null)
            return;
        // Listen added only one of the two; removing a handler that isn't there does nothing.
        currentAnimal.OnProduceBegin -= OnProduceBegin;
        currentAnimal.OnDropsClaimed -= OnDropClaimed;
        currentAnimal = null;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        MyTransform.SceneObject.IsOn = false;
        if (currentYard != null)
            Run(Check());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Unsubscribe();
        StopRoutines();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        currentYard = null;
    }

    IEnumerator Check()
    {
        Unsubscribe();
        yield return Wait.Seconds(Chance.Range(FirstPauseMin, FirstPauseMax));
        while (true)
        {
            var wasShown = false;
            // Goes over a copy, since the yard may gain or lose units during the waits. Units that
            // are gone by their turn are skipped below.
            foreach (var animal in currentYard!.Units.ToList())
            {
                while (Clocks.time < minSkipGlobal)
                    yield return Pause;
                if (!animal.IsAlive() || !animal.ViewObject.IsAlive() || FindNeed(animal.jobs) is not { } need)
                    continue;
                wasShown = true;
                Listen(animal.jobs);
                ShowBubble(need);
                yield return Wait.Seconds(delayDuration);
                this.StopCoroutine(ref following);
                // Null means that HideEarly has already played the clip. It doesn't shorten the
                // wait above, which runs its full 3 seconds.
                if (currentAnimal != null)
                {
                    Unsubscribe();
                    MyAnimation.Play(HideClip);
                    yield return Wait.Seconds(MyAnimation.LengthOf(HideClip));
                }
                MyTransform.SceneObject.IsOn = false;
                yield return Pause;
            }
            // Without this, a round in which no animal wants anything, or an empty yard, would
            // loop without yielding and hang the game.
            if (!wasShown)
                yield return Pause;
        }
    }

    /// <summary>The basket, the food, or null for an animal that wants nothing.</summary>
    static Sprite? FindNeed(ComponentJobQueueData jobs)
    {
        // Only the first recipe decides; with none, or one above the player's level, the animal
        // wants nothing.
        if (jobs.RecipeList is not [var recipe, ..] || Player.Current.level < recipe.Level)
            return null;
        if (jobs.GotDrop())
            return jobs.Settings.CollectorImage;
        // A busy animal wants nothing. An idle one shows the first component of the recipe, or the
        // product itself when there are no components.
        return jobs.GotJob() ? null : (recipe.Components.FirstOrDefault() ?? recipe.Item).Data?.Icon;
    }

    void Listen(ComponentJobQueueData jobs)
    {
        currentAnimal = jobs;
        // Picks the event that ends the need shown: claiming for waiting drops, the start of
        // production for hunger.
        if (jobs.GotDrop())
            jobs.OnDropsClaimed += OnDropClaimed;
        else
            jobs.OnProduceBegin += OnProduceBegin;
    }

    void OnProduceBegin(ComponentJobQueueData queue, EntityJob job) => HideEarly();

    void OnDropClaimed(ComponentJobQueueData queue) => HideEarly();

    void HideEarly()
    {
        // Only plays the clip; Check switches the object off when its wait is over.
        if (BubbleVisible)
            MyAnimation.Play(HideClip);
        Unsubscribe();
    }

    IEnumerator UpdatePosition(Transform parent)
    {
        while (parent.IsAlive())
        {
            yield return Wait.FrameEnd;
            // Checked again because the animal may have gone during the wait.
            if (parent.IsAlive())
                MyTransform.Position = parent.Position;
        }
    }
}

public static class ExAnimalBubble
{
    extension(BubblesObsolete)
    {
        /// <summary>Tells what the animals of a yard want.</summary>
        public static AnimalBubble? BAnimal(EntityYard yard)
        {
            // Without a template for this type the result is null and no round starts.
            var bubble = Bubbles.BPrefab<AnimalBubble>(BubbleType.Animal);
            bubble?.Init(yard);
            return bubble;
        }
    }
}
