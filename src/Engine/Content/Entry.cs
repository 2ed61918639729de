/*
 * Parses a JSON file into a tree of entries, each with the line it begins on, so that mistakes in
 * content can be reported there. The outer Read sets up the reader and turns bad JSON into an
 * error; the inner one calls itself for nested values, sharing the reader and the line count by
 * reference.
 */
using System.Text.Json;

namespace Tervik.Engine.Content;

/// <summary>A value in a JSON file that remembers its line.</summary>
sealed class Entry(int line, JsonTokenType kind)
{
    public int Line { get; } = line;
    public JsonTokenType Kind { get; } = kind;
    public string Text { get; private init; } = "";
    public float Number { get; private init; }
    public List<Entry> Items { get; } = [];
    public List<(string Key, Entry Value)> Members { get; } = [];

    public bool IsObject => Kind == JsonTokenType.StartObject;
    public bool IsList => Kind == JsonTokenType.StartArray;
    public bool IsNumber => Kind == JsonTokenType.Number;
    public bool IsText => Kind == JsonTokenType.String;

    /// <summary>
    /// The last of several members with the same key wins. A missing key gives null, as the default
    /// pair holds no entry.
    /// </summary>
    public Entry? this[string key] => Members.LastOrDefault(member => member.Key == key).Value;

    /// <summary>Reads a whole file; null after an error in its JSON.</summary>
    public static Entry? Read(string file, ReadOnlySpan<byte> json, ICollection<ContentError> errors)
    {
        try
        {
            var reader = new Utf8JsonReader(json, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            var (line, counted) = (1, 0);
            reader.Read();
            var entry = Read(ref reader, json, ref line, ref counted);
            // Only comments and white space may follow the value; anything else makes this call
            // throw.
            reader.Read();
            return entry;
        }
        catch (JsonException error)
        {
            var message = error.Message.Split(" LineNumber:")[0];
            errors.Add(new(file, (int)(error.LineNumber ?? 0) + 1, message));
            return null;
        }
    }

    static Entry Read(ref Utf8JsonReader reader, ReadOnlySpan<byte> json, ref int line, ref int counted)
    {
        var start = (int)reader.TokenStartIndex;
        // Counts just the line breaks since the previous entry, so the file is gone through once.
        // A value on the line below its key gets its own line, not the key's.
        line += json[counted..start].Count((byte)'\n');
        counted = start;
        var entry = new Entry(line, reader.TokenType)
        {
            Text = reader.TokenType == JsonTokenType.String ? reader.GetString()! : "",
            Number = reader.TokenType == JsonTokenType.Number ? reader.GetSingle() : 0,
        };
        // A nested Read stops on the last token of its value, so the next call reaches the
        // following key or the end.
        while (entry.IsObject && reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            var key = reader.GetString()!;
            reader.Read();
            entry.Members.Add((key, Read(ref reader, json, ref line, ref counted)));
        }
        while (entry.IsList && reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            entry.Items.Add(Read(ref reader, json, ref line, ref counted));
        return entry;
    }
}
