namespace Tervik.SDK.Formulas;

/// <summary>A formula that brings arguments of its own; the caller's go over them.</summary>
public class ExpressionSavedArgs : Expression
{
    public ExpressionSavedArgs() { }

    public ExpressionSavedArgs(string? formula) : base(formula) { }

    [Designer] public List<Arg> SavedArguments { get; set; } = [];

    protected override void BeforeEvaluation() => ApplyArguments(SavedArguments);
}
