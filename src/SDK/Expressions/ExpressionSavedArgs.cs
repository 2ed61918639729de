namespace Tervik.SDK.Expressions;

/// <summary>A formula that brings arguments of its own; the caller's go over them.</summary>
public class ExpressionSavedArgs : Expression
{
    public ExpressionSavedArgs() { }

    public ExpressionSavedArgs(string? formula) : base(formula) { }

    public List<Arg> SavedArguments { get; } = [];

    protected override void BeforeEvaluation() => ApplyArguments(SavedArguments);
}
