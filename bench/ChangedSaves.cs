using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>Loads a grown town again and again with one wrong value in it, and compares what the player owns.</summary>
static class ChangedSaves
{
    /// <summary>How many values are wrong at once.</summary>
    const int Together = 5;

    /// <summary>Tells all changes before it tries them.</summary>
    public static int TryHere(int first, int last)
    {
        using var town = new ChangedSave(ChangedSave.Grown);
        for (var seed = first; seed < last; seed += Together)
            foreach (var failure in town.Try(seed, Math.Min(Together, last - seed), change => Console.WriteLine($"{Math.Min(seed + Together, last) - 1} {change.ReplaceLineEndings(" ")}")))
                Console.WriteLine($"FAILED {failure.ReplaceLineEndings(" ")}");
        return 0;
    }

    /// <summary>Plays a new town for the tests to load.</summary>
    public static int Grow(string file)
    {
        File.WriteAllText(file, JSONHelper.ToText(new JsonObject(ChangedSave.Grow(14).Select(section => KeyValuePair.Create(section.Key, (JsonNode?)section.Value)))));
        return 0;
    }
}
