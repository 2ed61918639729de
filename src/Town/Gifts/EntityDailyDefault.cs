namespace Tervik.Town.Gifts;

/// <summary>The chest for everybody. It opens by itself when the player comes and its gift waits.</summary>
public sealed class EntityDailyDefault : EntityDaily
{
    const float OpenDelay = 2.5f;

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        if (Player.IsCurrent() && IsUnlocked && !IsCollected)
            Delay.CallIn(() => Delay.Queue.CallInQueue(this, Open, Delay.Priority.Normal), OpenDelay);
    }

    void Open()
    {
        if (!IsDestroyed && !IsCollected)
            GetData<ComponentMapObjectData>()?.OnObjectSelect();
    }
}
