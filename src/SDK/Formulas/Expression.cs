using System.Runtime.CompilerServices;
using Parsed = ExpressionParser.Expression;

namespace Tervik.SDK.Formulas;

/// <summary>A designer's formula, such as "min(9, 2 + L * 0.25)". A broken one counts as 0 and is logged once.</summary>
public class Expression : IChecked
{
    string formula = "";
    Parsed? exp;
    bool isReported;

    public Expression() { }

    public Expression(string? formula) => Formula = formula;

    [Designer]
    public string? Formula
    {
        get => formula;
        set
        {
            if (formula == (value ?? ""))
                return;
            formula = value ?? "";
            exp = null;
            isReported = false;
        }
    }

    /// <summary>Where the formula stands, for the log.</summary>
    [Designer] public string Owner { get; set; } = "";

    string IChecked.Place { set => Owner = value; }

    public bool IsDefined() => formula.Length > 0;

    /// <summary>The inputs that the formula names; null for a broken formula.</summary>
    public IReadOnlyDictionary<string, ExpressionParser.Parameter>? GetArguments() => Parse()?.Parameters;

    public bool GotArgument(string name) => Parse()?.Parameters.ContainsKey(name) ?? false;

    /// <summary>Sets inputs of the formula. They keep their values until they are set again.</summary>
    public void ApplyArguments(IList<Arg>? arguments)
    {
        if (Parse() is not { } parsed)
            return;
        for (var i = 0; i < arguments.CountSafe(); i++)
            parsed.Set(arguments![i].Key, arguments[i].Value);
    }

    [OverloadResolutionPriority(1)]
    public double Evaluate(params ReadOnlySpan<Arg> arguments)
    {
        if (Parse() is not { } parsed)
            return 0;
        try
        {
            BeforeEvaluation();
            foreach (var argument in arguments)
                parsed.Set(argument.Key, argument.Value);
            return parsed.Value;
        }
        catch (Exception error)
        {
            return Fail(error);
        }
    }

    public double Evaluate(params ReadOnlySpan<IList<Arg>?> argumentLists)
    {
        if (Parse() is not { } parsed)
            return 0;
        try
        {
            BeforeEvaluation();
            foreach (var arguments in argumentLists)
                ApplyArguments(arguments);
            return parsed.Value;
        }
        catch (Exception error)
        {
            return Fail(error);
        }
    }

    [OverloadResolutionPriority(1)]
    public int EvaluateToInt(params ReadOnlySpan<Arg> arguments) => ToInt(Evaluate(arguments));

    public int EvaluateToInt(params ReadOnlySpan<IList<Arg>?> argumentLists) => ToInt(Evaluate(argumentLists));

    public override string ToString() => formula;

    IEnumerable<string> IChecked.FindMistakes()
    {
        try
        {
            if (IsDefined())
                Parsed.Parse(formula);
            return [];
        }
        catch (ExpressionParser.ParseException error)
        {
            return [$"\"{formula}\" is no formula: {error.Message}"];
        }
    }

    /// <summary>Called before the caller's arguments are set.</summary>
    protected virtual void BeforeEvaluation() { }

    Parsed? Parse()
    {
        if (exp != null || isReported || formula.Length == 0)
            return exp;
        try
        {
            exp = Parsed.Parse(formula);
        }
        catch (ExpressionParser.ParseException error)
        {
            Fail(error);
        }
        return exp;
    }

    double Fail(Exception error)
    {
        if (!isReported)
            Log.Error($"Formula \"{formula}\" of {(Owner == "" ? "an unnamed owner" : Owner)} gives 0: {error.Message}");
        isReported = true;
        return 0;
    }

    // Not a number gives 0; what is too large gives the nearest limit.
    static int ToInt(double value) => (int)MathF.Round((float)value);

    /// <summary>A named input of a formula.</summary>
    public readonly record struct Arg([property: Designer] string Key, [property: Designer] double Value);
}
