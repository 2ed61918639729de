using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>Loads a grown town again and again with one wrong value in it, and compares what the player owns.</summary>
static class ChangedSaves
{
    /// <summary>Tells each change before it tries it.</summary>
    public static int TryHere(int first, int last)
    {
        using var town = new ChangedSave(ChangedSave.Grown);
        for (var seed = first; seed < last; seed++)
            if (town.Try(seed, change => Console.WriteLine($"{seed} {change.ReplaceLineEndings(" ")}")) is { } failure)
                Console.WriteLine($"FAILED {seed} {failure.ReplaceLineEndings(" ")}");
        return 0;
    }

    /// <summary>Plays a new town for the tests to load.</summary>
    public static int Grow(string file)
    {
        File.WriteAllText(file, JSONHelper.ToText(new JsonObject(ChangedSave.Grow(14).Select(section => KeyValuePair.Create(section.Key, (JsonNode?)section.Value)))));
        return 0;
    }
}
