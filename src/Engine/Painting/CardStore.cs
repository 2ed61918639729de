using System.Runtime.CompilerServices;

namespace Tervik.Engine.Painting;

/// <summary>What the graphics card keeps of the game's meshes or textures. It is freed some time after the game has let go of them.</summary>
sealed class CardStore<TSource, TKept>(Func<TSource, TKept> make) : IDisposable where TSource : class where TKept : class, IDisposable
{
    /// <summary>After so many new ones the old ones are looked through.</summary>
    const int Round = 16;

    readonly ConditionalWeakTable<TSource, TKept> known = [];
    readonly List<(WeakReference<TSource> Source, TKept Kept)> all = [];
    int added;

    public TKept this[TSource source]
    {
        get
        {
            if (known.TryGetValue(source, out var kept))
                return kept;
            if (++added % Round == 0)
                FreeForgotten();
            known.Add(source, kept = make(source));
            all.Add((new(source), kept));
            return kept;
        }
    }

    public void Dispose()
    {
        foreach (var (_, kept) in all)
            kept.Dispose();
        all.Clear();
        known.Clear();
    }

    void FreeForgotten() => all.RemoveAll(static entry =>
    {
        var isForgotten = !entry.Source.TryGetTarget(out _);
        if (isForgotten)
            entry.Kept.Dispose();
        return isForgotten;
    });
}
