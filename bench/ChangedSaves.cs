using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>Loads a grown town again and again with one wrong value in it, and compares what the player owns.</summary>
static class ChangedSaves
{
    const int Level = 5;

    /// <summary>Tells each change before it tries it.</summary>
    public static int TryHere(int first, int last)
    {
        var grown = ChangedSave.Grow(Level);
        for (var seed = first; seed < last; seed++)
            if (ChangedSave.Try(grown, seed, change => Console.WriteLine($"{seed} {change.ReplaceLineEndings(" ")}")) is { } failure)
                Console.WriteLine($"FAILED {seed} {failure.ReplaceLineEndings(" ")}");
        return 0;
    }
}
