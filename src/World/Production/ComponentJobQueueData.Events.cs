namespace Tervik.SDK.Entities;

partial class ComponentJobQueueData
{
    public delegate void TryClaimDelegate(ComponentJobQueueData queue, ref bool isAllowed);

    static ComponentJobQueueData() => Statics.OnReset(() =>
    {
        (OnGlobalProduceEnqueue, OnGlobalProduceBegin, OnGlobalProduceFinish) = (null, null, null);
        (OnGlobalDropUpdate, OnGlobalDropClaimed, OnGlobalDropsClaimed) = (null, null, null);
    });

    public static event Action<ComponentJobQueueData, EntityJob>? OnGlobalProduceEnqueue;
    public static event Action<ComponentJobQueueData, EntityJob>? OnGlobalProduceBegin;
    public static event Action<ComponentJobQueueData, EntityJob>? OnGlobalProduceFinish;
    public static event Action<ComponentJobQueueData>? OnGlobalDropUpdate;
    public static event Action<ComponentJobQueueData, EntityDrop>? OnGlobalDropClaimed;
    public static event Action<ComponentJobQueueData>? OnGlobalDropsClaimed;

    public event Action<ComponentJobQueueData, EntityJob>? OnProduceEnqueue;

    /// <summary>A job begins to run, or its entity comes into sight while it does.</summary>
    public event Action<ComponentJobQueueData, EntityJob>? OnProduceBegin;

    /// <summary>Raised once a second while a job runs.</summary>
    public event Action<ComponentJobQueueData, EntityJob>? OnProduceUpdate;
    public event Action<ComponentJobQueueData, EntityJob>? OnProduceFinish;

    /// <summary>What waits to be collected changed.</summary>
    public event Action<ComponentJobQueueData>? OnDropUpdate;
    public event Action<ComponentJobQueueData, EntityDrop>? OnDropClaimed;

    /// <summary>Nothing is left to collect.</summary>
    public event Action<ComponentJobQueueData>? OnDropsClaimed;

    /// <summary>A slot was bought.</summary>
    public event Action? OnQueueUpdate;

    /// <summary>Asked before something is collected; a handler may forbid it.</summary>
    public event TryClaimDelegate? OnTryClaim;

    void TellBegin(EntityJob? job)
    {
        if (job != null && job == GetCurrentJob())
            Raise(OnProduceBegin, OnGlobalProduceBegin, job);
    }

    void TellDropUpdate()
    {
        OnDropUpdate?.Invoke(this);
        OnGlobalDropUpdate?.Invoke(this);
    }

    void TellDropsClaimed()
    {
        if (GotDrop())
            return;
        OnDropsClaimed?.Invoke(this);
        OnGlobalDropsClaimed?.Invoke(this);
    }

    void Raise<T>(Action<ComponentJobQueueData, T>? own, Action<ComponentJobQueueData, T>? global, T subject)
    {
        own?.Invoke(this, subject);
        global?.Invoke(this, subject);
    }
}
