/*
 * Carries one source's requests to the mediation service and the service's events back to the
 * source. Begin must come first: it starts the service and runs the given action once that is
 * initialised. Listen then subscribes to the events and queues the first load, and End
 * unsubscribes. After a failure or a finished show, Take plans the next load, so loading goes on
 * without the source asking.
 */
namespace Tervik.World.Advertising;

/// <summary>One place that the mediation service fills, for whichever source stands before it.</summary>
sealed class MediationUnit(AdBase source, AdFormat format, Action<AdEvent> tell)
{
    public const string Name = "Mediation", ShortName = "MED";

    /// <summary>Seconds after a failure in which the source isn't asked again.</summary>
    const long Rest = 6;

    const float RetryDelay = 2.5f, NextDelay = 0.5f;

    public string Network { get; private set; } = AdBase.UnknownNetwork;

    public bool IsReady => Service?.IsReady(format, source.data.placementID) ?? false;
    /// <summary>
    /// Goes by time alone, not by a real request: with lastRequest at 100 and nothing ready, it
    /// holds until 106.
    /// </summary>
    public bool IsLoading => !IsReady && Clocks.time - source.lastRequest < Rest;

    static IAdMediation? Service => AdMediation.Current;

    public void Begin(Action onInitialised)
    {
        if (Service is not { } service)
            return;
        // Subscribed before Initialise, so that an answer raised inside that call isn't missed.
        service.Initialised += Once;
        service.SetKey(source.data.companyID);
        service.Initialise();

        // It says so again for every source that begins.
        void Once()
        {
            service.Initialised -= Once;
            onInitialised();
        }
    }

    public void Listen()
    {
        Service?.Happened += Take;
        source.EnqueueLoad();
    }

    public void End() => Service?.Happened -= Take;

    public void Load() => Service?.Load(format, source.data.placementID);

    public void Show() => Service?.Show(format, source.data.placementID);

    void Take(AdFormat itsFormat, string unitId, AdEvent what)
    {
        // The service has one event for all places, so each unit must drop what belongs to another
        // format or placement.
        if (itsFormat != format || unitId != source.data.placementID)
            return;
        switch (what)
        {
            case AdEvent.Loaded:
                Network = Service?.NetworkOf(format, unitId) ?? AdBase.UnknownNetwork;
                source.Loaded?.Invoke(IsReady);
                GCF.Collect();
                break;
            case AdEvent.LoadFailed or AdEvent.FailedToDisplay:
                source.lastRequest = Clocks.time;
                tell(what);
                Delay.CallIn(source.EnqueueLoad, RetryDelay);
                break;
            case AdEvent.RewardReceived or AdEvent.Hidden:
                tell(what);
                // Zero ends the rest at once, so that IsLoading doesn't hold up the load planned
                // below.
                source.lastRequest = 0;
                Delay.CallIn(source.EnqueueLoad, NextDelay);
                break;
        }
    }
}
