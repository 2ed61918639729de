/*
 * Shows one order of a station as a box, with a bubble for the first thing that the order asks
 * for. Init reaches the station through the owning view and subscribes to its events, and Deinit
 * undoes that. In between, Refresh sets the animator's flags anew whenever the ship comes or goes.
 * A tap tries to complete the order, or is handed on to the station's Map once the order is
 * complete.
 */
namespace Tervik.Town.Railway;

/// <summary>A box at a station that holds what an order asks for. A tap fills it.</summary>
public sealed class EntityExportPartsBox : Component, IClickable
{
    static readonly int isVisible = NameHash.Of("IsVisible"), isLoaded = NameHash.Of("IsLoaded"), hasReward = NameHash.Of("GotReward");

    [Designer] PortBubble bubble = null!;
    [Designer] Animator anim = null!;

    public EntityExportPartsView Owner { get; set; } = null!;
    public QuestInfo? Quest { get; private set; }

    EntityExportParts Station => Owner.Owner!;

    /// <summary>Shows an order, or nothing without one.</summary>
    public void Init(QuestInfo? order)
    {
        // Lets go of the order before, so that a box that is filled twice does not listen twice.
        Deinit();
        Quest = order;
        // Nobody fills the boxes of his friends.
        SceneObject.IsOn = order != null && Station.IsRepaired && Player.IsCurrent(Player.Active);
        if (!SceneObject.IsOn)
            return;
        Station.OnRequestComplete += OnComplete;
        Station.OnShipReturn += Refresh;
        Station.OnShipSend += Refresh;
        Refresh();
    }

    public void Deinit()
    {
        // Quest is also set when Init stopped before it subscribed. That does no harm, as removing
        // a handler that was not added does nothing.
        if (Quest == null)
            return;
        Station.OnRequestComplete -= OnComplete;
        Station.OnShipReturn -= Refresh;
        Station.OnShipSend -= Refresh;
        Quest = null;
        SceneObject.IsOn = false;
    }

    public void Refresh()
    {
        anim.SetBool(isVisible, Station.IsVehicleAvailible);
        anim.SetBool(isLoaded, Quest!.IsComplete);
        anim.SetBool(hasReward, Station.GotRewards);
        // An order without tasks gets no bubble, even while the vehicle is there.
        if (!Quest.IsComplete && Station.IsVehicleAvailible && Quest.Tasks.FirstOrDefault() is { } wanted)
            bubble.Init(wanted, OnTap);
        else
            bubble.Active = false;
    }

    public void TakeRewards()
    {
        anim.SetBool(isLoaded, false);
        anim.SetBool(hasReward, false);
    }

    public void OnTap()
    {
        if (Quest == null || Station.Map is not { IsClickable: true } place || !Player.IsCurrent(Player.Active))
            return;
        if (Quest.IsComplete)
            place.OnObjectSelect();
        else
            Station.TryCompleteRequest(Quest);
    }

    protected override void OnWake() => bubble.Active = false;

    void OnComplete(QuestInfo order, PlayerItems.EffectStack losses)
    {
        // Each box that listens hears of each paid order, so it picks out its own.
        if (order != Quest)
            return;
        foreach (var loss in losses)
            loss.Object = SceneObject;
        PlayerItems.EffectDelayExecute(losses, -1);
        // The reward comes only when the box has been away.
        anim.SetBool(isLoaded, true);
        bubble.Active = false;
    }
}
