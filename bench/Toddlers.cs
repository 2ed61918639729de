using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>Lets one after the other play around in a grown town, and tells what they find.</summary>
static class Toddlers
{
    const int Deeds = 400;

    /// <summary>Tells each seed before it is played.</summary>
    public static int PlayHere(int first, int last)
    {
        for (var seed = first; seed < last; seed++)
        {
            Console.WriteLine($"{seed} is played");
            using var toddler = new Toddler(seed);
            if (toddler.PlayAround(Deeds) is { } fault)
                Console.WriteLine($"FAILED {fault.ReplaceLineEndings(" ")}");
        }
        return 0;
    }
}
