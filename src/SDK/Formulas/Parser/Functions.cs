/*
 * Serves parsing and evaluation from one table. FindPrefix gives the parser a function's name, to
 * be cut off the text, and its position in the table, which CustomFunction keeps and hands to Call
 * at each evaluation. A position is therefore valid only while the table keeps its order. All
 * arguments are computed before the call, so ifelse evaluates both of its branches.
 */
namespace ExpressionParser;

/// <summary>The functions and constants that formulas can use. A missing argument counts as 0.</summary>
static class Functions
{
    /// <summary>
    /// Compared with their case, so "PI" is the constant and "pi" an input.
    /// </summary>
    public static readonly (string Name, double Value)[] Constants = [("PI", Math.PI), ("e", Math.E)];

    /// <summary>A name stands after those that begin with it.</summary>
    static readonly (string Name, Func<double[], double> Call)[] all =
    [
        ("sqrt", a => Math.Sqrt(At(a, 0))),
        ("abs", a => Math.Abs(At(a, 0))),
        ("ln", a => Math.Log(At(a, 0))),
        ("lg", a => Math.Log10(At(a, 0))),
        ("floor", a => Math.Floor(At(a, 0))),
        ("ceiling", a => Math.Ceiling(At(a, 0))),
        ("ceil", a => Math.Ceiling(At(a, 0))),
        ("round", a => Math.Round(At(a, 0))),
        ("sin", a => Math.Sin(At(a, 0))),
        ("cos", a => Math.Cos(At(a, 0))),
        ("tan", a => Math.Tan(At(a, 0))),
        ("asin", a => Math.Asin(At(a, 0))),
        ("acos", a => Math.Acos(At(a, 0))),
        ("atan2", a => Math.Atan2(At(a, 0), At(a, 1))),
        ("atan", a => Math.Atan(At(a, 0))),
        ("min", a => Math.Min(At(a, 0), At(a, 1))),
        ("max", a => Math.Max(At(a, 0), At(a, 1))),
        ("rnd", a => a switch
        {
            [var limit] => Random() * limit,
            [var low, var high] => low + Random() * (high - low),
            _ => Random(),
        }),
        ("lerp", a => a is [var from, var to, var t, ..] ? from + (to - from) * t : 0),
        ("ifelse", a => a switch
        {
            [var c] => IsTrue(c) ? 1 : 0,
            [var x, var y] => AreEqual(x, y) ? 1 : 0,
            [var c, var then, var otherwise] => IsTrue(c) ? then : otherwise,
            [var x, var y, var equal, var different] => AreEqual(x, y) ? equal : different,
            _ => 0,
        }),
        ("mod", a => a is [var x, var y] ? x % y : 0),
        ("compar", a => a is [var x, var y, var otherwise, var less] ? (x < y ? less : otherwise) : 0),
    ];

    /// <summary>The function with whose name the text begins, and its number.</summary>
    public static (string Name, int Index)? FindPrefix(string text)
    {
        // The first match wins: were "atan" to stand before "atan2", "atan2&0;" would be cut into
        // "atan" and "2&0;".
        var index = Array.FindIndex(all, function => text.StartsWith(function.Name, StringComparison.Ordinal));
        return index < 0 ? null : (all[index].Name, index);
    }

    /// <summary>
    /// CustomFunction refills the same array for each evaluation, so a function may read it but
    /// must not keep it.
    /// </summary>
    public static double Call(int index, double[] arguments) => all[index].Call(arguments);

    static double At(double[] arguments, int index) => index < arguments.Length ? arguments[index] : 0;

    /// <summary>
    /// The sign doesn't matter: -1 is true, 0.4 is false.
    /// </summary>
    static bool IsTrue(double condition) => Math.Abs(condition) >= 0.5;

    /// <summary>
    /// 3 and 3.4 are equal, 3 and 3.5 are not.
    /// </summary>
    static bool AreEqual(double x, double y) => Math.Abs(x - y) < 0.5;

    static double Random() => Chance.Source.NextDouble();
}
