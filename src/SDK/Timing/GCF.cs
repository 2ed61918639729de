namespace Tervik.SDK.Timing;

/// <summary>Asks for unused memory back, at most every two seconds however often it is wanted.</summary>
public static class GCF
{
    static long lastCleanTime;

    static GCF() => Statics.OnReset(() => lastCleanTime = 0);

    public static void Collect()
    {
        var passed = Clocks.time - lastCleanTime;
        if (passed >= 2)
        {
            lastCleanTime = Clocks.time;
            // In the background, so that the game doesn't stop for it.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        }
        else if (passed == 1)
            CollectLate(1);
    }

    /// <summary>Tries again in a second, whatever is asked for.</summary>
    public static void CollectLate(float seconds) => Delay.CallIn(Collect, 1);
}
