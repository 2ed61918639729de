namespace Tervik.Engine.Objects;

/// <summary>What is to be destroyed at the end of the frame.</summary>
static class Graveyard
{
    static readonly List<IMortal> waiting = [];

    static Graveyard() => Statics.OnReset(waiting.Clear);

    public static void Add(IMortal mortal)
    {
        if (!mortal.IsDestroyed)
            waiting.Add(mortal);
    }

    public static void Empty()
    {
        for (var i = 0; i < waiting.Count; i++)
            Guard.Call(waiting[i], static mortal => mortal.DestroyNow());
        waiting.Clear();
    }
}
