/*
 * Turns the JSON of one model into a ModelFile of pieces with their shapes, copies and colours.
 * Read goes down through ReadParts and ReadPiece, which call each other for nested lists, while
 * small readers check the settings. Mistakes go to the shared error list through Fail and reading
 * carries on where it can, so one run can report many. Sizes are checked at once, but a surface is
 * made only when ModelBuilder asks for it. Whether named colours and models exist is left to
 * ModelChecker, which needs all files read.
 */
using System.Text.Json;

namespace Tervik.Engine.Models;

/// <summary>Understands the text of one model and says what in it makes no sense.</summary>
sealed class ModelReader(string file, ICollection<ContentError> errors)
{
    const float Degree = MathF.PI / 180;
    /// <summary>
    /// Holds for "repeat" and "around" separately, so one piece can reach 200 * 200 copies;
    /// ModelChecker limits the total.
    /// </summary>
    const int MostCopies = 200;
    const string White = "#FFFFFF";

    /// <summary>What a part can be, and the settings that only this kind has.</summary>
    static readonly Dictionary<string, string[]> Kinds = new()
    {
        ["box"] = ["color", "flat", "soft"],
        ["cylinder"] = ["color", "flat", "soft", "sides", "top"],
        ["cone"] = ["color", "flat", "soft", "sides", "top"],
        ["ball"] = ["color", "flat", "sides"],
        ["dome"] = ["color", "flat", "sides"],
        ["ring"] = ["color", "flat", "sides"],
        ["gable"] = ["color", "flat", "soft"],
        ["roof"] = ["color", "flat", "soft", "thick"],
        ["prism"] = ["color", "flat", "soft", "depth"],
        ["lathe"] = ["color", "flat", "soft", "sides"],
        ["model"] = ["colors"],
        ["parts"] = [],
    };

    static readonly string[] Placing = ["at", "turn", "scale", "group", "repeat", "step", "around", "out", "vary"];

    public ModelFile? Read(ReadOnlySpan<byte> json)
    {
        if (Entry.Read(file, json, errors) is not { } root)
            return null;
        if (!root.IsObject)
            Fail(root, "expected { \"parts\": [...] }");
        foreach (var (key, value) in root.Members.Where(member => member.Key is not ("parts" or "colors" or "sway")))
            Fail(value, $"\"{key}\" is unknown here; expected \"parts\", \"colors\" or \"sway\"");
        // A missing "parts" gives an empty list without an error, so a file such as the palette
        // can hold colours alone.
        return new(file, ReadNumber(root["sway"]) ?? 0, ReadColors(root["colors"]), ReadParts(root["parts"]));
    }

    ModelPiece[] ReadParts(Entry? list)
    {
        if (list is { IsList: false })
            Fail(list, "expected a list of parts: [{...}, {...}]");
        return [.. list?.Items.Select(ReadPiece).OfType<ModelPiece>() ?? []];
    }

    ModelPiece? ReadPiece(Entry entry)
    {
        // Matches just one kind: a part with both "box" and "ball" fails, and so does one with
        // only "color".
        if (entry.Members.Where(member => Kinds.ContainsKey(member.Key)).ToArray() is not [var (kind, value)])
        {
            Fail(entry, $"a part needs exactly one of {string.Join(", ", Kinds.Keys)}");
            return null;
        }
        var allowed = Kinds[kind].Concat(Placing).ToArray();
        foreach (var (key, odd) in entry.Members.Where(member => member.Key != kind && !allowed.Contains(member.Key)))
            Fail(odd, $"\"{key}\" is unknown; a {kind} takes {string.Join(", ", allowed)}");
        return new(entry.Line)
        {
            Shape = ReadShape(kind, value, entry),
            Model = kind == "model" ? ReadText(value, "the name of a model") : null,
            Parts = kind == "parts" ? ReadParts(value) : [],
            Group = ReadText(entry["group"], "a name for the group"),
            Copies = ReadCopies(entry),
            Color = ReadFade(entry["color"]),
            Colors = ReadColors(entry["colors"]),
        };
    }

    Lazy<Surface>? ReadShape(string kind, Entry size, Entry entry)
    {
        var soft = ReadNumber(entry["soft"]) ?? 0.03f;
        // The cast cuts fractions, 6.9 to 6. A missing value stays null, passes the range check
        // and lets Shapes choose by size.
        var sides = (int?)ReadNumber(entry["sides"]);
        var top = ReadNumber(entry["top"]);
        var thick = ReadNumber(entry["thick"]) ?? 0.1f;
        var depth = ReadNumber(entry["depth"]) ?? 0.1f;
        if (sides is < 3 or > 64)
            Fail(entry["sides"]!, "expected 3 to 64 sides");
        // A guard runs only for its own kind and gives null once it has reported a wrong size, so
        // the switch falls to the last arm. "model" and "parts" end there too, without an error.
        Func<Surface>? shape = kind switch
        {
            "box" when ReadBlock(size) is { } box => () => Shapes.Box(box, soft),
            "gable" when ReadBlock(size) is { } gable => () => Shapes.Gable(gable, soft),
            "roof" when ReadBlock(size) is { } roof => () => Shapes.Roof(roof, thick, soft),
            "ball" when ReadRadius(size) is { } ball => () => Shapes.Ball(ball, sides),
            "dome" when ReadRadius(size) is { } dome => () => Shapes.Dome(dome, sides),
            "cylinder" when ReadSizes(size, 2, "[radius, height]") is [var radius, var height] =>
                () => Shapes.Cylinder(radius, top ?? radius, height, sides, soft),
            "cone" when ReadSizes(size, 2, "[radius, height]") is [var radius, var height] =>
                () => Shapes.Cylinder(radius, top ?? 0, height, sides, soft),
            "ring" when ReadSizes(size, 2, "[radius, thickness]") is [var radius, var thickness] =>
                () => Shapes.Ring(radius, thickness, sides),
            "prism" when ReadOutline(size, 3, "[[x, y], ...] with three corners or more") is { } outline =>
                () => Shapes.Prism(outline, depth, soft),
            "lathe" when ReadOutline(size, 2, "[[radius, height], ...] with two points or more") is { } profile =>
                () => Shapes.Lathe(profile, sides, soft),
            _ => null,
        };
        if (shape == null)
            return null;
        // Lazy makes the surface once, on first use, and all copies of the piece share it.
        return entry["flat"]?.Kind == JsonTokenType.True ? new(() => shape().Faceted()) : new(shape);
    }

    Matrix4x4[] ReadCopies(Entry entry)
    {
        var at = ReadVector(entry["at"]) ?? Vector3.Zero;
        var turn = (entry["turn"] is { IsNumber: true } yaw ? new(0, yaw.Number, 0) : ReadVector(entry["turn"]) ?? Vector3.Zero) * Degree;
        var scale = ReadScale(entry["scale"]) ?? Vector3.One;
        var around = ReadCount(entry["around"]);
        var outwards = new Vector3(0, 0, ReadNumber(entry["out"]) ?? 0);
        var vary = ReadNumber(entry["vary"]) ?? 0;

        // Row vectors read from left to right: scale, turn, then move out along z. With the move
        // first, "scale" and "turn" would change its distance and direction too.
        var own = Matrix4x4.CreateScale(scale)
            * Matrix4x4.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z)
            * Matrix4x4.CreateTranslation(outwards);
        // Copies circle the centre at + offset: with "around" 4 and "out" 2 they stand at z 2, x
        // 2, z -2 and x -2 from it. ReadCount gives at least 1, so the division holds.
        var places =
            from offset in ReadOffsets(entry["repeat"], ReadVector(entry["step"]) ?? Vector3.Zero)
            from i in Enumerable.Range(0, around)
            select Matrix4x4.CreateRotationY(i * MathF.Tau / around) * Matrix4x4.CreateTranslation(at + offset);
        // Vary comes first, so it changes a copy about its own origin and leaves its place alone.
        return [.. places.Select((place, i) => Vary(i, vary) * own * place)];
    }

    /// <summary>A row or a block of copies is centred on its place; only upwards it piles up from there.</summary>
    Vector3[] ReadOffsets(Entry? repeat, Vector3 step)
    {
        if (repeat == null)
            return [Vector3.Zero];
        // Counts left out of the list are 1. Three counts of 200 would give 8,000,000 offsets, so
        // Take stops at 201, just enough for the check below to notice.
        Vector3[] offsets = repeat.IsList
            ? [
                .. (from x in Enumerable.Range(0, ReadCount(repeat.Items.ElementAtOrDefault(0)))
                    from y in Enumerable.Range(0, ReadCount(repeat.Items.ElementAtOrDefault(1)))
                    from z in Enumerable.Range(0, ReadCount(repeat.Items.ElementAtOrDefault(2)))
                    select step * new Vector3(x, y, z)).Take(MostCopies + 1),
            ]
            : [.. Enumerable.Range(0, ReadCount(repeat)).Select(i => step * i)];
        if (offsets.Length > MostCopies)
            Fail(repeat, $"expected up to {MostCopies} copies together");
        // The last offset is the far corner: 3 copies with a step of 2 along x give 0, 2, 4, so
        // the middle is 2 and they end at -2, 0, 2.
        var middle = offsets[^1] / 2 * new Vector3(1, 0, 1);
        return [.. offsets.Select(offset => offset - middle)];
    }

    int ReadCount(Entry? count)
    {
        // Missing means 1, and fractions are cut, 2.7 to 2.
        if (count == null || count.IsNumber && count.Number is >= 1 and <= MostCopies)
            return (int)(count?.Number ?? 1);
        Fail(count, $"expected 1 to {MostCopies} copies");
        // Callers divide by the count and take the last offset, so even a wrong one must not
        // become 0.
        return 1;
    }

    /// <summary>Makes living things of a row differ a little, in the same way every time.</summary>
    static Matrix4x4 Vary(int copy, float share)
    {
        // Depends on the index alone: copies 0, 1 and 2 get about 0, 0.618 and 0.236.
        var noise = copy * 0.618034f % 1;
        // A share of 0 needs its own case, because the turn does not depend on share. With 0.1 the
        // scale runs from 0.9 to just under 1.1; copy 1 gets about 1.024.
        return share == 0 ? Matrix4x4.Identity
            : Matrix4x4.CreateScale(1 + share * (noise * 2 - 1)) * Matrix4x4.CreateRotationY(noise * MathF.Tau * 3);
    }

    Dictionary<string, string> ReadColors(Entry? entry)
    {
        if (entry is { IsObject: false })
            Fail(entry, "expected { \"name\": \"#RRGGBB\", ... }");
        // ToDictionary throws on a repeated key, so only the first of each is kept.
        return entry?.Members.DistinctBy(member => member.Key).ToDictionary(member => member.Key, member => ReadColor(member.Value)) ?? [];
    }

    (string Low, string High) ReadFade(Entry? entry)
    {
        if (entry is { IsList: true, Items: [var low, var high] })
            return (ReadColor(low), ReadColor(high));
        var color = entry == null ? White : ReadColor(entry);
        return (color, color);
    }

    string ReadColor(Entry entry)
    {
        // Only "#" values are judged here; any other text passes as a name.
        if (entry.IsText && (!entry.Text.StartsWith('#') || Color.TryParse(entry.Text, out _)))
            return entry.Text;
        Fail(entry, "expected a colour, \"#RRGGBB\" or a name from \"colors\"");
        return White;
    }

    Vector2[]? ReadOutline(Entry list, int least, string expected)
    {
        if (!list.IsList || list.Items.Count < least)
        {
            Fail(list, "expected " + expected);
            return null;
        }
        // Neighbours at the same point would leave Shapes a side without direction, so the second
        // is reported and dropped, and the count is tested again at the end. The last point may
        // still equal the first.
        var points = new List<Vector2>();
        foreach (var item in list.Items)
            if (ReadNumbers(item, 2, "[x, y]") is not [var x, var y])
                return null;
            else if (points.Count > 0 && points[^1] == new Vector2(x, y))
                Fail(item, "this point is there twice");
            else
                points.Add(new(x, y));
        return points.Count < least ? null : [.. points];
    }

    Vector3? ReadBlock(Entry size) =>
        ReadSizes(size, 3, "[width, height, depth]") is [var width, var height, var depth] ? new(width, height, depth) : null;

    Vector3? ReadRadius(Entry size)
    {
        if (size is { IsNumber: true, Number: > 0 })
            return new(size.Number);
        return ReadSizes(size, 3, "a radius or [x, y, z]") is [var x, var y, var z] ? new(x, y, z) : null;
    }

    Vector3? ReadScale(Entry? entry)
    {
        var scale = entry is { IsNumber: true } ? new(entry.Number) : ReadVector(entry, "a number or [x, y, z]");
        // The product is 0 if any axis is, as in [1, 0, 2]; negative values pass.
        if (scale is not { } size || size.X * size.Y * size.Z != 0)
            return scale;
        Fail(entry!, "a scale of 0 leaves nothing");
        return null;
    }

    float[]? ReadSizes(Entry list, int count, string expected)
    {
        var sizes = ReadNumbers(list, count, expected);
        if (sizes == null || sizes.All(size => size > 0))
            return sizes;
        Fail(list, $"expected {expected}, all above 0");
        return null;
    }

    Vector3? ReadVector(Entry? vector, string expected = "[x, y, z]") =>
        vector != null && ReadNumbers(vector, 3, expected) is [var x, var y, var z] ? new(x, y, z) : null;

    /// <summary>
    /// Gives exactly count numbers, or null with an error, so the callers' list patterns match
    /// whenever there is a result.
    /// </summary>
    float[]? ReadNumbers(Entry list, int count, string expected)
    {
        if (list.IsList && list.Items.Count == count && list.Items.All(item => item.IsNumber))
            return [.. list.Items.Select(item => item.Number)];
        Fail(list, "expected " + expected);
        return null;
    }

    /// <summary>
    /// Null means the setting is missing, which lets callers put their default after ??.
    /// </summary>
    float? ReadNumber(Entry? number)
    {
        if (number is { IsNumber: false })
            Fail(number, "expected a number");
        return number?.Number;
    }

    string? ReadText(Entry? text, string expected)
    {
        // An empty name is refused because ModelBuilder gives it to the root part.
        if (text is { IsText: false } or { Text: "" })
            Fail(text, "expected " + expected);
        return text?.Text;
    }

    void Fail(Entry entry, string message) => errors.Add(new(file, entry.Line, message));
}
