/*
 * Turns the bytes of a JSON file into a tree of values that each know their line, so that a later
 * complaint can point there. The public Read prepares the reader and turns its JSON exceptions
 * into a ContentError, while the private one calls itself for each nested value. The nested calls
 * share one reader position and one running line count, handed down by reference.
 */
using System.Globalization;
using System.Text.Json;

namespace Tervik.Engine.Parsing;

/// <summary>A value in a JSON file that remembers where it stands.</summary>
sealed class Entry(string file, int line, JsonTokenType kind)
{
    /// <summary>
    /// Shared by all entries that aren't arrays, so adding to the Items of one of them would show
    /// up in the rest.
    /// </summary>
    static readonly List<Entry> noItems = [];
    static readonly List<(string, Entry)> noMembers = [];
    static readonly JsonReaderOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, MaxDepth = 256 };

    static ReadOnlySpan<byte> ByteOrderMark => [0xEF, 0xBB, 0xBF];

    public string File { get; } = file;
    public int Line { get; } = line;
    public JsonTokenType Kind { get; } = kind;
    public string Text { get; private init; } = "";
    public double Double { get; private init; }
    public float Number => (float)Double;
    public List<Entry> Items { get; } = kind == JsonTokenType.StartArray ? [] : noItems;
    public List<(string Key, Entry Value)> Members { get; } = kind == JsonTokenType.StartObject ? [] : noMembers;

    public bool IsObject => Kind == JsonTokenType.StartObject;
    public bool IsList => Kind == JsonTokenType.StartArray;
    public bool IsNumber => Kind == JsonTokenType.Number;
    public bool IsText => Kind == JsonTokenType.String;
    public bool? IsYes => Kind switch { JsonTokenType.True => true, JsonTokenType.False => false, _ => null };
    public bool IsNull => Kind == JsonTokenType.Null;

    public Entry? this[string key]
    {
        get
        {
            // Doubles stay in the list, so the first one in the file wins.
            foreach (var (name, value) in Members)
                if (name == key)
                    return value;
            return null;
        }
    }

    /// <summary>The key of a member as a value of its own.</summary>
    public Entry Key(string key, bool isNumber) => new(File, Line, isNumber ? JsonTokenType.Number : JsonTokenType.String)
    {
        Text = key,
        Double = isNumber && double.TryParse(key, CultureInfo.InvariantCulture, out var number) ? number : double.NaN,
    };

    /// <summary>Reads a whole file; null after an error in its JSON.</summary>
    public static Entry? Read(string file, ReadOnlySpan<byte> json, ICollection<ContentError> errors)
    {
        var (line, counted) = (1, 0);
        try
        {
            // Utf8JsonReader rejects the mark. The same slice has to be handed on below, since
            // token positions count from its start.
            json = json.StartsWith(ByteOrderMark) ? json[ByteOrderMark.Length..] : json;
            var reader = new Utf8JsonReader(json, Options);
            reader.Read();
            var entry = Read(file, ref reader, json, ref line, ref counted, errors);
            // Throws when anything but comments follows the outermost value.
            reader.Read();
            return entry;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            var message = error.Message.Contains("invalid after a value") ? "a comma is missing before this" : error.Message.Split(" LineNumber:")[0];
            // LineNumber counts from 0. An exception without one gets the line of the value begun
            // last.
            errors.Add(new(file, error is JsonException { LineNumber: { } at } ? (int)at + 1 : line, message));
            return null;
        }
    }

    static Entry Read(string file, ref Utf8JsonReader reader, ReadOnlySpan<byte> json, ref int line, ref int counted, ICollection<ContentError> errors)
    {
        var start = (int)reader.TokenStartIndex;
        line += json[counted..start].Count((byte)'\n');
        counted = start;
        var entry = new Entry(file, line, reader.TokenType)
        {
            Text = reader.TokenType == JsonTokenType.String ? reader.GetString()! : "",
            Double = reader.TokenType == JsonTokenType.Number ? reader.GetDouble() : 0,
        };
        // The nested call leaves the reader on the last token of its value, so the next Read finds
        // a key or the closing brace.
        while (entry.IsObject && reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            var key = reader.GetString()!;
            reader.Read();
            entry.Members.Add((key, Read(file, ref reader, json, ref line, ref counted, errors)));
        }
        entry.ReportDoubles(errors);
        while (entry.IsList && reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            entry.Items.Add(Read(file, ref reader, json, ref line, ref counted, errors));
        return entry;
    }

    void ReportDoubles(ICollection<ContentError> errors)
    {
        if (Members.Count < 2)
            return;
        var keys = new HashSet<string>(Members.Count);
        // The error stands at the repeated value, and a key given three times brings two errors.
        foreach (var (key, value) in Members)
            if (!keys.Add(key))
                errors.Add(new(File, value.Line, $"\"{key}\" is given twice"));
    }
}
