/*
 * Turns parsed JSON entries into scores and instruments. ReadScore goes through ReadTrack to the
 * notes and the tones, while ReadInstruments goes straight to the tones. A helper that meets a bad
 * value notes an error with its line and returns a fallback, so that one pass can report several
 * mistakes. ReadScore then compares error counts and hands out no score that holds such a
 * fallback. Instruments named in a score are looked up in the dictionary given at construction, so
 * they have to be read before it.
 */
using System.Text.Json;

namespace Tervik.Engine.Sound.Synthesis;

/// <summary>Understands the text of sounds and instruments and says what in it makes no sense.</summary>
sealed class SoundReader(string file, IReadOnlyDictionary<string, InstrumentTone[]> instruments, ICollection<ContentError> errors)
{
    /// <summary>Longer than any tune; a slip in the tempo shall not eat all memory.</summary>
    const int MostSeconds = 300;

    /// <summary>
    /// Of members with the same name the first is kept, because ToDictionary would throw on the
    /// second.
    /// </summary>
    public Dictionary<string, InstrumentTone[]> ReadInstruments(Entry root) =>
        root.Members.DistinctBy(member => member.Key).ToDictionary(member => member.Key, member => ReadTones(member.Value));

    /// <summary>The score, or null when anything is wrong with it.</summary>
    public Score? ReadScore(Entry root)
    {
        // The list is shared with other readers and may already hold errors, so only its growth
        // tells about this score.
        var before = errors.Count;
        var score = new Score([]);
        foreach (var (key, value) in root.Members)
            score = key switch
            {
                "tracks" => score with { Tracks = [.. ReadList(value).Select(ReadTrack)] },
                "tempo" => score with { Tempo = ReadNumber(value, 1, 1000) },
                "volume" => score with { Volume = ReadNumber(value, 0, 4) },
                "room" => score with { Room = ReadNumber(value, 0, 1) },
                "loop" => score with { IsLoop = ReadSwitch(value) },
                _ => Unknown(score, key, value, "tracks, tempo, volume, room, loop"),
            };
        if (score.Tracks.Count == 0)
            Fail(root, "expected \"tracks\" with something to play");
        // This has to come before the length check: Frames takes the maximum over notes and tones,
        // which throws when a track has none.
        if (errors.Count > before)
            return null;
        CheckLength(root, score);
        return errors.Count > before ? null : score;
    }

    void CheckLength(Entry root, Score score)
    {
        // A loop of 400 beats at tempo 60 would last 400 seconds and is refused here, before a
        // buffer of that size is made.
        if (score.Frames > MostSeconds * AudioClip.Rate)
            Fail(root, $"this lasts {score.Frames / AudioClip.Rate} seconds; expected {MostSeconds} at most");
        if (!score.IsLoop)
            return;
        // Tracks were made from these items in the same order, so Zip finds the entry to blame.
        // The remainder is measured to the nearest multiple: 16 beats over 4 give 0 and 15.999
        // gives -0.001, which passes, but 16 over 6 gives -2 and fails.
        foreach (var (track, entry) in score.Tracks.Zip(root["tracks"]!.Items))
            if (MathF.Abs(MathF.IEEERemainder(score.Beats, track.Beats)) > 0.01f)
                Fail(entry, $"these {track.Beats} beats don't fit a whole number of times into the {score.Beats} of the longest track");
    }

    Track ReadTrack(Entry entry)
    {
        // The step is read ahead of the other members because the notes need it, wherever it
        // stands in the text. Without one a plain note lasts one beat.
        var step = entry["step"] is { } length ? ReadNumber(length, 0.001f, 100) : 1;
        var (notes, beats) = ReadNotes(entry, step);
        var track = new Track([], notes, beats);
        // Notes and step are already used above; they are named here only so that they don't count
        // as unknown.
        foreach (var (key, value) in entry.Members)
            track = key switch
            {
                "play" => track with { Instrument = ReadInstrument(value) },
                "notes" or "step" => track,
                "volume" => track with { Volume = ReadNumber(value, 0, 4) },
                "pan" => track with { Pan = ReadNumber(value, -1, 1) },
                "loose" => track with { Loose = ReadNumber(value, 0, 0.1f) },
                _ => Unknown(track, key, value, "play, notes, step, volume, pan, loose"),
            };
        if (entry["play"] == null)
            Fail(entry, "expected \"play\" with an instrument");
        return track;
    }

    (List<Note> Notes, float Beats) ReadNotes(Entry entry, float step)
    {
        var notes = new List<Note>();
        var beats = 0f;
        // A single text is treated as a list of one line.
        var lines = entry["notes"] is { IsText: true } line ? [line] : entry["notes"]?.Items ?? [];
        foreach (var text in lines)
            try
            {
                // Each line counts its beats from 0, so its notes are moved behind the lines
                // before: after a line of 4 beats, a note at 1 starts at 5. AddRange takes the
                // notes in before the sum grows.
                notes.AddRange(NoteText.Read(text.Text, step, out var length).Select(note => note with { Start = note.Start + beats }));
                beats += length;
            }
            catch (FormatException error)
            {
                // Reading stops at the first bad line, and returning here avoids a second message
                // about missing notes.
                Fail(text, error.Message);
                return (notes, beats);
            }
        // A track of rests alone has beats but no notes, and is refused as well.
        if (notes.Count == 0)
            Fail(entry, "expected \"notes\" such as \"C4 E4:2 -\", or a list of such lines");
        return (notes, beats);
    }

    /// <summary>
    /// A text names a shared instrument; anything else is read as a list of tones for this track
    /// alone.
    /// </summary>
    InstrumentTone[] ReadInstrument(Entry entry)
    {
        if (!entry.IsText)
            return ReadTones(entry);
        if (instruments.TryGetValue(entry.Text, out var tones))
            return tones;
        Fail(entry, $"there is no instrument \"{entry.Text}\"; expected one of {string.Join(", ", instruments.Keys)}, or a list of tones");
        return [];
    }

    InstrumentTone[] ReadTones(Entry entry)
    {
        if (ReadList(entry) is { Count: > 0 } tones)
            return [.. tones.Select(ReadTone)];
        Fail(entry, "expected a list of tones: [{...}, {...}]");
        return [];
    }

    /// <summary>
    /// Starts from the default tone and replaces what the members name. The keys low, high and band
    /// set the same two properties, so the one read last decides the filter.
    /// </summary>
    InstrumentTone ReadTone(Entry entry)
    {
        var tone = new InstrumentTone();
        foreach (var (key, value) in entry.Members)
            tone = key switch
            {
                "wave" => tone with { Wave = (Wave)ReadName(value, ["sine", "triangle", "saw", "noise"]) },
                "ratio" => tone with { Ratio = ReadNumber(value, 0.01f, 100) },
                "volume" => tone with { Volume = ReadEnvelope(value, 0, 10) },
                "attack" => tone with { Attack = ReadNumber(value, 0.0005f, 20) },
                "decay" => tone with { Decay = ReadNumber(value, 0.001f, 20) },
                "release" => tone with { Release = ReadNumber(value, 0.001f, 20) },
                "bend" => tone with { Bend = ReadEnvelope(value, -60, 60) },
                "vibrato" => tone with { Vibrato = ReadNumber(value, 0, 24) },
                "vibratoRate" => tone with { VibratoRate = ReadNumber(value, 0, 100) },
                "low" => tone with { Pass = Pass.Low, Cutoff = ReadEnvelope(value, 20, 20000) },
                "high" => tone with { Pass = Pass.High, Cutoff = ReadEnvelope(value, 20, 20000) },
                "band" => tone with { Pass = Pass.Band, Cutoff = ReadEnvelope(value, 20, 20000) },
                "resonance" => tone with { Resonance = ReadNumber(value, 0.5f, 50) },
                _ => Unknown(tone, key, value,
                    "wave, ratio, volume, attack, decay, release, bend, vibrato, vibratoRate, low, high, band, resonance"),
            };
        return tone;
    }

    Envelope ReadEnvelope(Entry entry, float low, float high)
    {
        // The number becomes an envelope of one point, which has the same value at all times.
        if (entry.IsNumber)
            return ReadNumber(entry, low, high);
        var points = new List<(float Time, float Value)>();
        // Times must strictly rise, as Envelope.At takes the first point later than the time it is
        // asked for. After [0.5, 1] the item [0.5, 0] is refused, and the next is compared with
        // 0.5 again.
        foreach (var item in ReadList(entry))
            if (item is { Items: [{ IsNumber: true } time, { IsNumber: true } value] } && (points.Count == 0 || time.Number > points[^1].Time))
                points.Add((time.Number, ReadNumber(value, low, high)));
            else
                Fail(item, "expected [seconds, value], later than the one before");
        if (points.Count > 0)
            return new([.. points]);
        Fail(entry, "expected a number or [[seconds, value], ...]");
        return 0;
    }

    /// <summary>
    /// Both bounds are allowed. A tempo of 0 in the range 1 to 1000 adds an error and yields 1.
    /// </summary>
    float ReadNumber(Entry entry, float low, float high)
    {
        if (entry.IsNumber && entry.Number >= low && entry.Number <= high)
            return entry.Number;
        Fail(entry, FormattableString.Invariant($"expected a number from {low} to {high}"));
        return low;
    }

    bool ReadSwitch(Entry entry)
    {
        if (entry.Kind is not (JsonTokenType.True or JsonTokenType.False))
            Fail(entry, "expected true or false");
        return entry.Kind == JsonTokenType.True;
    }

    /// <summary>
    /// The place in the list is cast to Wave by the caller, so the names must stand in the enum's
    /// order: "saw" gives 2, which is Wave.Saw.
    /// </summary>
    int ReadName(Entry entry, string[] names)
    {
        var place = Array.IndexOf(names, entry.Text);
        if (place >= 0)
            return place;
        Fail(entry, $"expected one of {string.Join(", ", names)}");
        return 0;
    }

    List<Entry> ReadList(Entry entry)
    {
        if (!entry.IsList)
            Fail(entry, "expected a list");
        return entry.Items;
    }

    /// <summary>
    /// Gives back the object it got, so that it can serve as a switch arm and the reading goes on
    /// with the next member.
    /// </summary>
    T Unknown<T>(T same, string key, Entry value, string known)
    {
        Fail(value, $"\"{key}\" is unknown here; expected {known}");
        return same;
    }

    void Fail(Entry entry, string message) => errors.Add(new(file, entry.Line, message));
}
