/*
 * Turns a formula's text into a tree of IValue nodes by recursion. Parse swaps brackets for
 * tokens, splits at the weakest operator present and parses each piece the same way; a piece
 * without operators goes through ParseFunction to ParseParameter, which return null to pass it on.
 * The bracket list and Parameters grow over the whole recursion, so one instance serves one
 * formula. "min(9, 2 + L)" becomes "min&0;", and the text behind the token then yields the two
 * arguments.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace ExpressionParser;

/// <summary>
/// Reads one formula. It splits the text at the weakest operator first, having put a token in place of everything
/// in brackets. That decides some cases in its own way: "2 * -3" has an empty factor and is no formula.
/// </summary>
sealed class ExpressionParser
{
    const string FirstLetters = "abcdefghijklmnopqrstuvwxyz§$";

    readonly List<string> brackets = [];

    public Dictionary<string, Parameter> Parameters { get; } = [];

    public IValue Parse(string text)
    {
        // A stack overflow can't be caught and would end the process, so nesting that is too deep
        // becomes a ParseException while there is still room.
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new ParseException("Too many brackets inside each other!");

        text = TakeBrackets(text.Trim());
        if (text.Contains(','))
            return new MultiParameterList(ParseAll(Parts(text, ',')));
        if (text.Contains('+'))
            return Sum(ParseAll(Parts(text, '+')));
        // Must come after '+': "10 - 4 + 1" is cut into "10 - 4" and "1" and gives 7, while
        // cutting at '-' first would negate "4 + 1" and give 5.
        if (text.Contains('-'))
            return Sum(ParseFirstAndRest(text, '-', value => new OperationNegate(value)));
        if (text.Contains('*'))
            return new OperationProduct(ParseAll(text.Split('*')));
        // After '*' for the same reason: "8 / 2 * 3" is (8 / 2) * 3 = 12.
        if (text.Contains('/'))
            return new OperationProduct(ParseFirstAndRest(text, '/', value => new OperationReciprocal(value)));
        // Cuts at the first '^' alone, so powers group from the right: "2^3^2" is 2^9 = 512.
        if (text.Split('^', 2) is [var value, var power])
            return new OperationPower(Parse(value), Parse(power));
        // The order matters: ParseToken would drop the name in "min&0;" if it ran before
        // ParseFunction, and "PI" would become an input if ParseParameter ran before
        // ParseConstant.
        return ParseFunction(text) ?? ParseConstant(text) ?? ParseToken(text) ?? ParseNumber(text) ?? ParseParameter(text)
            ?? throw new ParseException("Reached unexpected end within the parsing tree. Expression: " + text);
    }

    string TakeBrackets(string text)
    {
        for (var open = text.IndexOf('('); open >= 0; open = text.IndexOf('('))
        {
            var close = FindClosing(text, open);
            if (close <= open + 1)
                throw new ParseException("Bracket not closed!");
            // Brackets inside this text stay in it until ParseToken parses it, and then get
            // numbers of their own.
            brackets.Add(text[(open + 1)..close]);
            text = $"{text[..open]}&{brackets.Count - 1};{text[(close + 1)..]}";
        }
        return text;
    }

    static int FindClosing(string text, int open)
    {
        var depth = 0;
        for (var i = open; i < text.Length; i++)
        {
            if (text[i] == '(')
                depth++;
            else if (text[i] == ')' && --depth == 0)
                return i;
        }
        return -1;
    }

    static IEnumerable<string> Parts(string text, char separator) =>
        text.Split(separator).Where(part => !string.IsNullOrWhiteSpace(part));

    IValue[] ParseAll(IEnumerable<string> parts) => [.. parts.Select(Parse)];

    IValue[] ParseFirstAndRest(string text, char separator, Func<IValue, IValue> wrap)
    {
        var parts = text.Split(separator);
        var rest = Parts(text[parts[0].Length..], separator).Select(part => wrap(Parse(part)));
        return string.IsNullOrWhiteSpace(parts[0]) ? [.. rest] : [Parse(parts[0]), .. rest];
    }

    static IValue Sum(IValue[] values) => values is [var only] ? only : new OperationSum(values);

    IValue? ParseFunction(string text)
    {
        if (Functions.FindPrefix(text) is not var (name, function))
            return null;
        var argument = Parse(text[name.Length..]);
        return new CustomFunction(function, argument is MultiParameterList list ? list.Values : [argument]);
    }

    static Number? ParseConstant(string text)
    {
        foreach (var (name, value) in Functions.Constants)
            if (text.StartsWith(name, StringComparison.Ordinal))
                return new Number(value);
        return null;
    }

    IValue? ParseToken(string text)
    {
        var start = text.IndexOf('&') + 1;
        var end = text.IndexOf(';');
        // The shortest token, "&0;", has its ';' at 2; a missing one gives -1 and ends here too.
        if (start == 0 || end < 2)
            return null;
        if (end < start || !int.TryParse(text[start..end], CultureInfo.InvariantCulture, out var index)
            || index < 0 || index >= brackets.Count)
            throw new ParseException("Can't parse substitude token");
        return Parse(brackets[index]);
    }

    static Number? ParseNumber(string text)
    {
        const NumberStyles Style = NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;
        // Without this check TryParse would also accept "NaN" and "Infinity", which are now read
        // as inputs.
        var startsAsNumber = text.Length > 0 && (char.IsAsciiDigit(text[0]) || text[0] == '.');
        return startsAsNumber && double.TryParse(text, Style, CultureInfo.InvariantCulture, out var value) ? new Number(value) : null;
    }

    Parameter? ParseParameter(string text)
    {
        if (text.Length == 0 || text.Contains(' ') || !FirstLetters.Contains(char.ToLowerInvariant(text[0])))
            return null;
        if (!Parameters.TryGetValue(text, out var parameter))
            Parameters[text] = parameter = new Parameter(text);
        return parameter;
    }
}
