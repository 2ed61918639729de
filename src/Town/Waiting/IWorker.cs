namespace Tervik.Town.Waiting;

/// <summary>Something that works while the player waits, and for which a booster may make that shorter.</summary>
public interface IWorker
{
    VIP.BoosterType TimeBooster { get; }

    /// <summary>Whether its products can be seen on it, so that it goes by their name, and nothing else has to tell of them.</summary>
    bool IsField => false;
}
