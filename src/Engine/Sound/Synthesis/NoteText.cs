using System.Globalization;

namespace Tervik.Engine.Sound.Synthesis;

/// <summary>
/// Reads a line of notes: "C4 E4:2 - G4+C5! | x?" is a note, one of two steps, a rest, a strong chord, the end of a bar
/// and a soft stroke of an instrument that has only one pitch.
/// </summary>
static class NoteText
{
    const float Strong = 1.3f;
    const float Soft = 0.6f;
    const string Scale = "C D EF G A B";

    /// <param name="text">The notes, parted by spaces.</param>
    /// <param name="step">The beats of a note that names no length.</param>
    /// <param name="beats">The length of them all.</param>
    public static List<Note> Read(string text, float step, out float beats)
    {
        var notes = new List<Note>();
        var (at, barStart, bar) = (0f, 0f, 0f);
        foreach (var word in text.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                var length = at - barStart;
                if (bar > 0 && MathF.Abs(length - bar) > 0.01f)
                    throw new FormatException($"the bar that ends at beat {at} lasts {length} beats, the ones before it {bar}");
                (bar, barStart) = (length, at);
                continue;
            }
            var parts = word.Split(':');
            var strength = word.Contains('!') ? Strong : word.Contains('?') ? Soft : 1;
            var held = step * (parts.Length == 1 ? 1 : ReadLength(parts[1], word));
            if (parts[0] != "-")
                notes.Add(new(at, held, [.. parts[0].TrimEnd('!', '?').Split('+').Select(name => ReadPitch(name, word))], strength));
            at += held;
        }
        beats = at;
        return notes;
    }

    static float ReadLength(string text, string word) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var length) && length > 0
            ? length
            : throw new FormatException($"\"{word}\" has no length after its colon");

    static float ReadPitch(string name, string word)
    {
        if (name == "x")
            return ToHertz(60);
        var key = name.Length >= 2 ? Scale.IndexOf(name[0]) : -1;
        var shift = name.Length == 3 ? name[1] switch { '#' => 1, 'b' => -1, _ => 99 } : 0;
        if (key < 0 || name[0] == ' ' || name.Length > 3 || shift == 99 || !char.IsAsciiDigit(name[^1]))
            throw new FormatException($"\"{word}\" is no note; expected the like of C4, F#4:2, C4+E4! or -");
        return ToHertz(12 * (name[^1] - '0' + 1) + key + shift);
    }

    static float ToHertz(int key) => 440 * float.Exp2((key - 69) / 12f);
}
