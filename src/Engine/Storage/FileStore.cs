/*
 * Keeps the preferences as one JSON object of strings in a SafeFile. Save leaves the newest state
 * in waiting and starts a background task unless one is at work; that task takes states until none
 * is left. The gate guards waiting, isWriting and writing, which callers and the task share. Load
 * belongs before the first Save, because a failed load turns saving off.
 */
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tervik.Engine.Storage;

/// <summary>Keeps preferences in a file, which is written in the background. Only the latest state counts, so a slow disk skips those between.</summary>
public sealed class FileStore(string path) : IPreferencesStore
{
    readonly SafeFile file = new(path);
    readonly Lock gate = new();
    IReadOnlyDictionary<string, Lazy<string>>? waiting;
    Task writing = Task.CompletedTask;
    bool isWriting, isUnreadable, hasComplained;

    public Dictionary<string, string> Load()
    {
        try
        {
            var damaged = new List<byte[]>();
            // Without any file the list stays empty, and Rescue returns no values and reports no
            // damage.
            return file.Read(damaged) is { } json ? Parse(json) : Rescue(damaged);
        }
        catch (Exception error)
        {
            // Whatever lies there may be a good state, so nothing is written over it.
            isUnreadable = true;
            Complain(error);
            return [];
        }
    }

    public void Save(IReadOnlyDictionary<string, Lazy<string>> values)
    {
        if (isUnreadable)
            return;
        lock (gate)
        {
            waiting = values;
            // The task at work will find this state in TakeWaiting, so two tasks never write the
            // file at once.
            if (isWriting)
                return;
            isWriting = true;
            writing = Task.Run(WriteAll);
        }
    }

    public void Finish()
    {
        Task last;
        lock (gate)
            last = writing;
        // Waits outside the gate, since WriteAll needs the gate to come to its end.
        last.Wait();
    }

    void WriteAll()
    {
        while (TakeWaiting() is { } values)
            try
            {
                file.Write(Format(values));
                if (hasComplained)
                    Preferences.ReportRecovery();
                hasComplained = false;
            }
            catch (Exception error)
            {
                Complain(error);
            }
    }

    IReadOnlyDictionary<string, Lazy<string>>? TakeWaiting()
    {
        // Taking the state and clearing isWriting share one lock. Otherwise a Save in between
        // could rely on a task that is about to end, and its state would stay unwritten.
        lock (gate)
        {
            var next = waiting;
            waiting = null;
            isWriting = next != null;
            return next;
        }
    }

    void Complain(Exception error)
    {
        if (!hasComplained)
        {
            Log.Warning($"Nothing can be kept in {path}: {error.Message}");
            Preferences.ReportFailure();
        }
        hasComplained = true;
    }

    static ReadOnlySpan<byte> Format(IReadOnlyDictionary<string, Lazy<string>> values)
    {
        var buffer = new ArrayBufferWriter<byte>();
        // Indenting puts each pair on its own line, which lets Rescue read a damaged file line by
        // line.
        using var writer = new Utf8JsonWriter(buffer, new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, Indented = true });
        writer.WriteStartObject();
        foreach (var (key, value) in values)
            writer.WriteString(key, value.Value);
        writer.WriteEndObject();
        writer.Flush();
        return buffer.WrittenSpan;
    }

    static Dictionary<string, string> Parse(ReadOnlySpan<byte> json)
    {
        var values = new Dictionary<string, string>();
        var reader = new Utf8JsonReader(json);
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var key = reader.GetString()!;
            reader.Read();
            values[key] = reader.GetString()!;
        }
        return values;
    }

    /// <summary>Every line that can still be read. The latest file wins, but where an older one differs its text is kept beside.</summary>
    static Dictionary<string, string> Rescue(IReadOnlyCollection<byte[]> damaged)
    {
        var values = new Dictionary<string, string>();
        if (damaged.Count > 0)
            Preferences.ReportDamage();
        // The latest file comes first and TryAdd keeps its text: with "gold" as 5 there and 3 in
        // the older one, the result holds gold = 5 and gold.old = 3.
        foreach (var (key, value) in damaged.SelectMany(file => Encoding.UTF8.GetString(file).Split('\n')).SelectMany(ReadLine))
            if (!values.TryAdd(key, value) && values[key] != value)
                values.TryAdd(key + Preferences.Older, value);
        return values;
    }

    static Dictionary<string, string> ReadLine(string line)
    {
        try
        {
            // A line such as "gold": "5", loses its comma and gains braces to become a whole
            // object. A torn line throws and yields nothing.
            return Parse(Encoding.UTF8.GetBytes($"{{{line.Trim().TrimEnd(',')}}}"));
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            return [];
        }
    }
}
