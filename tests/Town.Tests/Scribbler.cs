/*
 * Makes one random change to a copy of the shipped JSON files and hands back the whole set. The
 * files are read once and shared; each call copies the list, picks one file, finds the byte ranges
 * of its values and removes, doubles or replaces one of them. What was done is kept as text with
 * path and line. All choices come from one seeded sequence, so a seed repeats its change as long
 * as the files are the same.
 */
using System.Text;
using System.Text.Json;

namespace Tervik.Town.Tests;

/// <summary>A designer on a bad day: changes one random thing in the shipped content.</summary>
public sealed class Scribbler(int seed)
{
    static readonly JsonReaderOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Put in as raw text. Each is valid JSON by itself, so the file still parses and the trouble
    /// lies in types, ranges or missing things.
    /// </summary>
    static readonly string[] oddities =
    [
        "null", "true", "0", "-1", "0.5", "1e9", "-2147483648", "1e30", "-1e300", "\"\"", "\"nothing\"", "\"/\"", "\"..\"", "\"@\"", "\"#\"",
        "[]", "{}", "[null]", "[[]]", "[{}]", "[200, 200, 200]", "[1e9, 1e9]", "{ \"type\": null }", "{ \"a\": 1, \"a\": 2 }",
    ];

    static readonly Lazy<(string Path, byte[] Json)[]> shipped = new(Read);

    public static IReadOnlyList<(string Path, byte[] Json)> Shipped => shipped.Value;

    readonly Random random = new(seed);

    /// <summary>What was changed and how, for whoever has to find out why that went wrong.</summary>
    public string Change { get; private set; } = "";

    public IEnumerable<(string Path, byte[] Json)> Scribble()
    {
        // The list is copied and the changed file gets a new byte array, so the shared content
        // stays whole for the next call.
        var files = shipped.Value.ToArray();
        // Most files are models, which have little to get wrong.
        var isModel = random.Next(4) == 0;
        var places = files.Index().Where(file => file.Item.Path.Contains("models/") == isModel).ToList();
        ref var file = ref files[places[random.Next(places.Count)].Index];
        file.Json = Scribble(file.Path, file.Json);
        return files;
    }

    byte[] Scribble(string path, byte[] json)
    {
        var places = Find(json);
        var place = places[random.Next(places.Count)];
        var text = json[place.Value];
        // Of six equal chances one removes the value with its key, one doubles it, two put in an
        // oddity and two a value from elsewhere.
        var (where, put) = random.Next(6) switch
        {
            0 => (WithComma(json, place.Whole), []),
            1 => (place.Whole, [.. json[place.Whole], (byte)',', .. json[place.Whole]]),
            2 or 3 => (place.Value, Encoding.UTF8.GetBytes(oddities[random.Next(oddities.Length)])),
            _ => (place.Value, Borrow(text.Length > 0 ? text[0] : (byte)0)),
        };
        var line = 1 + json.AsSpan(0, where.Start.Value).Count((byte)'\n');
        Change = $"{path}({line}): {Short(json[where])} became {Short(put)}";
        return [.. json[..where.Start], .. put, .. json[where.End..]];
    }

    /// <summary>
    /// Takes a following comma along, so that removing a member from the middle doesn't leave two
    /// commas in a row.
    /// </summary>
    static Range WithComma(byte[] json, Range range)
    {
        var end = range.End.Value;
        while (end < json.Length && json[end] is (byte)' ' or (byte)'\n' or (byte)'\r')
            end++;
        return end < json.Length && json[end] == ',' ? range.Start..(end + 1) : range;
    }

    static (string, byte[])[] Read()
    {
        var folder = ContentFiles.FindFolder();
        // Ordinal order makes the index of a file, and so the meaning of a seed, independent of
        // the file system.
        return [.. Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(path => (Path.GetRelativePath(folder, path).Replace('\\', '/'), File.ReadAllBytes(path)))];
    }

    /// <summary>A value from anywhere, half of the time of the same kind.</summary>
    byte[] Borrow(byte kind)
    {
        // The kind is the first byte: 12 and 150 are alike, 12 and 20 are not. The search can end
        // because the replaced value is itself among the shipped ones.
        for (var isSameKind = random.Next(2) == 0; ;)
        {
            var (_, json) = shipped.Value[random.Next(shipped.Value.Length)];
            var places = Find(json);
            var value = json[places[random.Next(places.Count)].Value];
            if (!isSameKind || value[0] == kind)
                return value;
        }
    }

    static string Short(byte[] text) => Encoding.UTF8.GetString(text) is { Length: > 60 } all ? $"{all[..60]}..." : Encoding.UTF8.GetString(text);

    /// <summary>Every value, and the same with its key.</summary>
    static List<(Range Whole, Range Value)> Find(byte[] json)
    {
        var found = new List<(Range, Range)>();
        var open = new Stack<(int Whole, int Value)>();
        var reader = new Utf8JsonReader(json, options);
        var key = -1;
        while (reader.Read())
        {
            var start = (int)reader.TokenStartIndex;
            if (reader.TokenType == JsonTokenType.PropertyName)
            {
                key = start;
                continue;
            }
            var begin = (Whole: key < 0 ? start : key, Value: start);
            key = -1;
            if (reader.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject)
            {
                open.Push(begin);
                continue;
            }
            // In {"a": 1} the member gives 1..7 with its key and 6..7 without; the object follows
            // as 0..8 once its end pops its start.
            if (reader.TokenType is JsonTokenType.EndArray or JsonTokenType.EndObject)
                begin = open.Pop();
            var end = (int)reader.BytesConsumed;
            found.Add((begin.Whole..end, begin.Value..end));
        }
        return found;
    }
}
