/*
 * Completes a tutorial step once a station has reached the state chosen in State. Begin completes
 * at once if that is so already, and otherwise Listen subscribes according to State. Some states
 * are tested again whenever the player's items change, while others count as reached as soon as
 * their event comes. End drops the handlers and the target.
 */
namespace Tervik.Town.Railway;

/// <summary>Waits until the first station among the targets has come so far.</summary>
[StageName("Behaviour/ExportPartsCheckState")]
public sealed class TutorialActionExportPartsCheckState : TutorialAction
{
    public enum Mode : byte { OrderReady, OrderNotReady, GotReward, RewardCollected, QuestDone, OnDelivery, NoTasks }

    [Designer] Mode State = Mode.RewardCollected;

    EntityExportParts? target;

    protected override void Begin()
    {
        target = GetTarget<EntityExportParts>();
        if (target == null)
            Log.Error("ExportParts not found");
        // A missing station is logged but does not hold up the tutorial.
        if (target == null || IsThere(target))
            Complete();
        else
            Listen(target);
    }

    protected override void End()
    {
        // All handlers are removed whatever State is, since removing one that was not added does
        // nothing.
        PlayerItems.Current?.ItemsUpdatedEvent -= CheckAgain;
        if (target == null)
            return;
        target.OnRewardTaken -= Complete;
        target.OnShipReturn -= Complete;
        target.OnRequestComplete -= OnPaid;
        target = null;
    }

    /// <summary>
    /// QuestDone falls to the last case, so an order paid before Begin doesn't count. OrderNotReady
    /// also holds without any orders, and NoTasks looks at the first order only.
    /// </summary>
    bool IsThere(EntityExportParts station) => State switch
    {
        Mode.OrderReady => Array.Exists(station.Requests, order => order.Ready),
        Mode.OrderNotReady => !Array.Exists(station.Requests, order => order.Ready),
        Mode.GotReward => station.GotRewards,
        Mode.RewardCollected => !station.GotRewards,
        Mode.OnDelivery => station.IsVehicleAvailible,
        Mode.NoTasks => station.Requests.FirstOrDefault() is not { Tasks.Count: > 0 },
        _ => false,
    };

    void Listen(EntityExportParts station)
    {
        switch (State)
        {
            // A change of items need not bring these about, so CheckAgain asks IsThere before it
            // completes.
            case Mode.OrderReady or Mode.OrderNotReady or Mode.GotReward:
                PlayerItems.Current.ItemsUpdatedEvent += CheckAgain;
                break;
            case Mode.RewardCollected:
                station.OnRewardTaken += Complete;
                break;
            case Mode.QuestDone:
                station.OnRequestComplete += OnPaid;
                break;
            case Mode.OnDelivery:
                station.OnShipReturn += Complete;
                break;
        }
    }

    void CheckAgain(int id, double count)
    {
        if (IsThere(target!))
            Complete();
    }

    void OnPaid(QuestInfo order, PlayerItems.EffectStack losses) => Complete();
}
