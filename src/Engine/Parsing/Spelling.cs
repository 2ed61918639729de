namespace Tervik.Engine.Parsing;

/// <summary>Guesses what a mistyped name was meant to be.</summary>
static class Spelling
{
    /// <summary>"; did you mean ...?" with the nearest name, or nothing when none is near.</summary>
    public static string Hint(string word, IEnumerable<string> names)
    {
        var nearest = names.MinBy(name => Distance(word, name));
        return nearest != null && Distance(word, nearest) <= 1 + word.Length / 4 ? $"; did you mean \"{nearest}\"?" : "";
    }

    /// <summary>The same, but with all names when none is near.</summary>
    public static string HintOrList(string word, IReadOnlyCollection<string> names) =>
        Hint(word, names) is { Length: > 0 } hint ? hint : names.Count == 0 ? "" : $", only {string.Join(", ", names.Order(StringComparer.Ordinal))}";

    /// <summary>How many letters have to be added, dropped, changed or swapped with the next one. Small and capital letters count as the same.</summary>
    static int Distance(string a, string b)
    {
        var steps = new int[a.Length + 1, b.Length + 1];
        for (var i = 0; i <= a.Length; i++)
            for (var j = 0; j <= b.Length; j++)
            {
                if (i == 0 || j == 0)
                {
                    steps[i, j] = i + j;
                    continue;
                }
                var change = Same(a[i - 1], b[j - 1]) ? 0 : 1;
                steps[i, j] = Math.Min(steps[i - 1, j - 1] + change, 1 + Math.Min(steps[i - 1, j], steps[i, j - 1]));
                if (i > 1 && j > 1 && Same(a[i - 1], b[j - 2]) && Same(a[i - 2], b[j - 1]))
                    steps[i, j] = Math.Min(steps[i, j], 1 + steps[i - 2, j - 2]);
            }
        return steps[a.Length, b.Length];
    }

    static bool Same(char a, char b) => char.ToLowerInvariant(a) == char.ToLowerInvariant(b);
}
