/*
 * Runs a customer's states: OnStateChanged turns the requested state into one it can have, and
 * OnAfterStateChanged carries out what the new state means for its order, timer, tapping and
 * walking. OnStop closes the loop, since a stop on the right path turns MOVE_IN into QUEST, and
 * MOVE_OUT or MOVE_OUT_SAD into AWAY. WaitWithOrder sets the state again from within when no order
 * can be made, so code after it has to expect another state.
 */
namespace Tervik.Town.Visitors;

// From home to the square and back. AWAY is at home, MOVE_IN on the way to the square, QUEST there with an order, MOVE_OUT on the way home and MOVE_OUT_SAD the same
// without an order. ATTACK is standing still with an order from a story; IDLE and STATIC are standing still without one.
partial class EntityCustomer
{
    /// <summary>Nobody sets out for an order that he can't get.</summary>
    protected override EntityState OnStateChanged(EntityState newState)
    {
        if (!ViewObject.IsAlive())
            return newState;
        switch (newState)
        {
            // The condition covers both states. With nextTimer 30 seconds ahead and no position
            // held, a customer at AWAY stays there, and one at MOVE_OUT gets MOVE_OUT_SAD.
            case EntityState.QUEST or EntityState.MOVE_IN when !CustomerSpawner.IsActive(this) && !CanTakeQuest:
                return CurrentEntityState == EntityState.AWAY ? EntityState.AWAY : EntityState.MOVE_OUT_SAD;
            case EntityState.NONE when HasOrder || CanTakeQuest:
                return IsInitializing ? EntityState.QUEST : EntityState.MOVE_IN;
            case EntityState.NONE:
                return IsInitializing ? EntityState.AWAY : EntityState.MOVE_OUT_SAD;
            default:
                return newState;
        }
    }

    protected override void OnAfterStateChanged(EntityState previous, EntityState newState)
    {
        // Comes before the view check, since the timer must also run for a customer without a
        // view.
        if (newState == EntityState.AWAY)
            Rest();
        if (!ViewObject.IsAlive())
            return;
        switch (newState)
        {
            case EntityState.IDLE or EntityState.STATIC:
                Stand();
                CancelQuest();
                break;
            case EntityState.QUEST or EntityState.MOVE:
                WaitWithOrder(previous);
                break;
            case EntityState.ATTACK:
                StandWithOrder();
                break;
            case EntityState.MOVE_IN:
                if (IsInitializing)
                    Puff();
                CustomerSpawner.TakePosition(this, forFree: false);
                Leave(questPath);
                break;
            case EntityState.MOVE_OUT or EntityState.MOVE_OUT_SAD:
                CancelQuest();
                // Leave gets no path here because the Happy animation stops the walk anyway; Act
                // calls StartMoving at its end, which picks walkPath for MOVE_OUT.
                if (previous == EntityState.QUEST && newState == EntityState.MOVE_OUT)
                {
                    Leave(null);
                    PlayHappy();
                }
                else
                    Leave(walkPath);
                break;
        }
    }

    protected override void OnStop(Unit walker)
    {
        var place = walker.Transform.Position;
        if (CurrentEntityState == EntityState.MOVE_IN && questPath?.GetOverlapping(place) != null)
            CurrentEntityState = EntityState.QUEST;
        else if (CurrentEntityState is EntityState.MOVE_OUT or EntityState.MOVE_OUT_SAD && walkPath?.GetOverlapping(place) != null)
            CurrentEntityState = EntityState.AWAY;
        if (!CanMove)
            StopMoving();
        // Comes last so that IsWaitingForQuest already sees QUEST and the base can remind the
        // player of the order.
        base.OnStop(walker);
    }

    /// <summary>At home until the next order.</summary>
    void Rest()
    {
        // Whoever only lacks an order is called once there is one.
        if (Clocks.time < nextTimer || CanTakeQuest)
            StartTimer(resetTimer: false);
        CancelQuest();
        if (IsInitializing && walkPath?.GetRandom() is { } home)
        {
            ViewObjectPosition = home.GetRandomPoint(false, null);
            if (!AwayInvisible && ViewObject.IsAlive())
                unit?.MoveAround(walkPath, home);
        }
        if (!AwayInvisible || !ViewObject.IsAlive())
            return;
        if (!IsInitializing)
            Puff();
        ViewObjectDestroy();
    }

    void WaitWithOrder(EntityState previous)
    {
        StopTimer();
        if (!HasOrder)
            GenerateQuest();
        if (!HasOrder)
        {
            CurrentEntityState = EntityState.MOVE_OUT_SAD;
            return;
        }
        map.IsClickableReset(this);
        EnabledLocalAvoidance(true);
        if (IsInitializing && questPath?.GetLeastUsers() is { Count: > 0 } free)
        {
            var place = Chance.Pick(free);
            ViewObjectPosition = place.GetRandomPoint(false, null);
            unit?.MoveAround(questPath, place);
            unit?.UsedPoint = place;
        }
        else if (questPath != null)
            unit?.MoveAround(questPath, null);
        // The bell and Arrive are for a customer that is just being set up or comes from AWAY or
        // MOVE_IN. One that GiveQuest calls back from MOVE_OUT has its order by now and ends here.
        if (!IsInitializing && previous is not (EntityState.AWAY or EntityState.MOVE_IN))
            return;
        AudioController.Play("bell", 1);
        Arrive();
    }

    void StandWithOrder()
    {
        Stand();
        // NewOrder is called directly, so neither nextTimer nor QuestRequired holds up a story's
        // order as they would in GenerateQuest.
        if (!HasOrder)
            Quest = NewOrder(Generator);
        CustomerSpawner.TakePosition(this, forFree: true);
        Arrive();
        Remind();
    }

    void Stand()
    {
        // A queued OnTimer would call Come and send the standing customer off to MOVE_IN.
        StopTimer();
        map.IsClickableReset(this);
        EnabledLocalAvoidance(false);
        StopMoving();
    }

    /// <summary>Nobody can tap it on the way.</summary>
    void Leave(UnitPath? path)
    {
        // Only the queue entry goes; nextTimer stays. With QuestWaitTime at 60 and a walk home of
        // 20 seconds, Rest queues the customer again for the 40 that are left.
        StopTimer();
        map.IsClickableSet(this, false, ClickPriority);
        EnabledLocalAvoidance(false);
        if (path != null)
            unit?.MoveAround(path, null);
    }
}
