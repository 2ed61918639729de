namespace Tervik.Town.Visitors;

// Whose turn it is to ask for something.
partial class EntityCitizen
{
    /// <summary>How many have an order at once.</summary>
    public const byte MaxCustomers = 6;

    /// <summary>When the next one may ask for something, by the game's clock; 0 while nobody needs to wait.</summary>
    static Moment nextTimer;
    static Routine? timer;

    /// <summary>The ids of the generators that make the orders.</summary>
    [Designer] int[] generators = [0];

    public TaskData?[] Generators { get; private set; } = [];
    public virtual TaskData? MainGenerator => Generators.FirstOrDefault();

    /// <summary>Those who have an order.</summary>
    public static IEnumerable<EntityCitizen> CurrentCustomers => Citizens.Where(citizen => citizen.Quest != null);

    /// <summary>Seconds from one order to the next.</summary>
    public static int QuestWaitTime => (int)Tasks.Current.QuestWaitTime.Evaluate(new Expression.Arg("L", Player.Current.level));

    public virtual bool CanTakeQuest =>
        Quest == null && CurrentEntityState != EntityState.IDLE && MainGenerator != null && Player.IsCurrent() && Book.IsAvailable && CurrentCustomers.Count() < MaxCustomers;

    public override TaskData? GetTaskGenerator() => MainGenerator;

    public virtual QuestInfo? MakeQuest() => NewOrder(MainGenerator);

    public void TakeQuest()
    {
        if (!CanTakeQuest)
            return;
        Quest = MakeQuest();
        if (Quest != null)
            Remind();
    }

    public override void GiveQuest(QuestInfo? order)
    {
        CancelQuest();
        Quest = order ?? (CanTakeQuest ? MakeQuest() : null);
        Remind();
    }

    public override void CompleteQuest(bool isCanceled)
    {
        base.CompleteQuest(isCanceled);
        if (!Player.IsCurrent())
            return;
        StartTimer();
        if (isCanceled)
            PlayJoy();
        else
            StartMoving(null);
    }

    /// <summary>Lets somebody else ask for something in a while.</summary>
    public static void StartTimer()
    {
        if (nextTimer <= 0)
            nextTimer = Clocks.time + QuestWaitTime;
        if (timer is not { IsRunning: true })
            timer = Player.Current.StartCoroutineSafe(HandOut());
    }

    public static void ResetTimer()
    {
        nextTimer = 0;
        timer?.Stop();
        timer = null;
    }

    /// <summary>Goes on until nobody is left who could ask. After a long pause it catches up.</summary>
    static IEnumerator HandOut()
    {
        var second = Wait.Seconds(1);
        while (true)
        {
            while (Clocks.time < nextTimer)
            {
                // The clock may have been set back.
                nextTimer = Math.Min(nextTimer, Clocks.time + QuestWaitTime);
                yield return second;
            }
            if (Citizens.FindAll(citizen => citizen.CanTakeQuest) is { Count: > 0 } waiting)
                Chance.Pick(waiting).TakeQuest();
            if (!Citizens.Exists(citizen => citizen.CanTakeQuest))
                break;
            nextTimer += QuestWaitTime;
            yield return null;
        }
        (nextTimer, timer) = (0, null);
    }
}
