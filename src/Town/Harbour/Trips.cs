namespace Tervik.Town.Harbour;

/// <summary>Counts the trips of a building's vehicle, and knows when the present one is over.</summary>
public sealed class Trips
{
    const string CountKey = "s", TodayKey = "st", ArriveKey = "a";

    /// <summary>Several buildings share it, and then the latest news counts.</summary>
    const string MessageKey = "port";

    /// <summary>The end of the last trip has been noticed.</summary>
    const long Noticed = -1;

    Moment arrival;

    public int SendCount { get; private set; }
    public int SendCountToday { get; private set; }

    /// <summary>By the game's clock, in seconds; 0 without a trip, and -1 once everybody knows that it is over.</summary>
    public long NextArriveTime { get => arrival; private set => arrival = value; }

    public long SecondsTillArrival => Math.Max(0, NextArriveTime - Clocks.time);

    public bool IsUnderway => NextArriveTime > Clocks.time;

    public void Count() => (SendCount, SendCountToday) = (SendCount + 1, SendCountToday + 1);

    public void ArriveIn(long seconds) => NextArriveTime = Clocks.time + seconds;

    public void Clear() => NextArriveTime = 0;

    public void Notice() => NextArriveTime = Noticed;

    /// <summary>A routine that calls when the trip is over.</summary>
    public IEnumerator Await(Action onArrival)
    {
        yield return null;
        var second = Wait.Seconds(1);
        while (IsUnderway)
            yield return second;
        onArrival();
    }

    public PushNotifications.Message[]? Announce(string tag) =>
        SecondsTillArrival < 1 ? null : [new(MessageKey, SecondsTillArrival, tag)];

    public void Serialize(JsonObject data, Player player)
    {
        data[CountKey] = SendCount;
        if (player.IsDateChangedNow)
            SendCountToday = 0;
        else
            data[TodayKey] = SendCountToday;
        if (NextArriveTime > 0)
            data[ArriveKey] = NextArriveTime;
    }

    /// <param name="longest">Seconds that a trip can take. The clock may have been set back since.</param>
    public void Deserialize(JsonObject? data, Player player, Func<long> longest)
    {
        SendCount = Math.Max(0, data.Get(CountKey, 0));
        SendCountToday = player.IsDateChanged ? 0 : Math.Clamp(data.Get(TodayKey, 0), 0, SendCount);
        NextArriveTime = Math.Max(0, Moment.Saved(data.Get(ArriveKey, 0L)));
        if (SecondsTillArrival <= longest())
            return;
        Log.Warning($"A trip can't take {SecondsTillArrival} seconds, but {longest()}.");
        ArriveIn(longest());
    }
}
