/*
 * Turns one written entry into a value of the type asked for. Read looks in the table of readers
 * first, then treats enumerations by name and sends the remaining primitive types to ReadWhole.
 * The table has to come first, because bool, float and double are primitive too and would
 * otherwise be read as whole numbers. Null means only that the type is not plain; a wrongly
 * written value throws a Mistake that carries its entry.
 */
namespace Tervik.Engine.Content;

/// <summary>Reads numbers, names of enumerations, points, boxes and colours.</summary>
static class PlainValues
{
    /// <summary>
    /// In the rows with "is var n" the pattern matches whatever Numbers returns and only gives the
    /// array a name, so wrong input leaves by the exception and not as a default value.
    /// </summary>
    static readonly Dictionary<Type, Func<Entry, object>> readers = new()
    {
        [typeof(string)] = entry => entry.IsText ? entry.Text : throw new Mistake(entry, "expected a text"),
        [typeof(bool)] = entry => entry.IsYes ?? throw new Mistake(entry, "expected true or false"),
        [typeof(float)] = entry => (float)Number(entry),
        [typeof(double)] = entry => Number(entry),
        [typeof(decimal)] = entry => (decimal)Number(entry),
        [typeof(Point)] = entry => entry is { IsList: true, Items: [var x, var y] } ? new Point(Whole(x), Whole(y)) : throw new Mistake(entry, "expected [x, y]"),
        [typeof(Vector2)] = entry => Numbers(entry, "[x, y]", 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = entry => Numbers(entry, "[x, y, z]", 3) is var n ? new Vector3(n[0], n[1], n[2]) : default,
        [typeof(Vector4)] = entry => Numbers(entry, "[x, y, z, w]", 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = entry => Numbers(entry, "the angles [x, y, z]", 3) is var n ? Angles.ToRotation(new(n[0], n[1], n[2])) : default,
        [typeof(Rect)] = entry => Numbers(entry, "[x, y, width, height]", 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
        [typeof(Color)] = entry => entry.IsText && Color.TryParse(entry.Text, out var color) ? color : throw new Mistake(entry, "expected a colour, \"#RRGGBB\" or \"#RRGGBBAA\""),
    };

    /// <summary>The value, or null for a class that is not plain.</summary>
    public static object? Read(Type type, Entry entry) =>
        readers.TryGetValue(type, out var read) ? read(entry)
        : type.IsEnum ? ReadEnum(type, entry)
        : type.IsPrimitive ? ReadWhole(type, entry)
        : null;

    static int Whole(Entry entry) => (int)ReadWhole(typeof(int), entry);

    static double Number(Entry entry) => entry.IsNumber ? entry.Double : throw new Mistake(entry, "expected a number");

    /// <summary>
    /// The count must match exactly, which keeps the fixed indexes in the table within the array:
    /// [1, 2] for a Vector3 throws "expected [x, y, z]".
    /// </summary>
    static float[] Numbers(Entry entry, string expected, int count) =>
        entry.IsList && entry.Items.Count == count && entry.Items.TrueForAll(item => item.IsNumber)
            ? [.. entry.Items.Select(item => item.Number)]
            : throw new Mistake(entry, "expected " + expected);

    static object ReadWhole(Type type, Entry entry)
    {
        // 3.0 passes as whole, 3.5 does not.
        if (!entry.IsNumber || entry.Double != Math.Floor(entry.Double))
            throw new Mistake(entry, "expected a whole number");
        try
        {
            // Throws on a value outside the type's range, such as 300 for a byte, where a cast
            // could yield a wrong number silently.
            return Convert.ChangeType(entry.Double, type);
        }
        catch (OverflowException)
        {
            throw new Mistake(entry, $"the number is too large or too small here");
        }
    }

    /// <summary>
    /// Enum.TryParse would also accept digits such as "3", so a text that starts with one is
    /// refused. The test for empty text must precede the look at its first character.
    /// </summary>
    static object ReadEnum(Type type, Entry entry) =>
        entry.IsText && entry.Text != "" && !char.IsDigit(entry.Text[0]) && Enum.TryParse(type, entry.Text, ignoreCase: true, out var value)
            ? value!
            : throw new Mistake(entry, $"expected one of {string.Join(", ", Enum.GetNames(type))}");
}
