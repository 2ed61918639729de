namespace Tervik.SDK.Tests.Formulas;

public class ExpressionTests : FreshRun
{
    static readonly Expression.Arg[] level10 = [new("L", 10)];

    [Theory]
    [InlineData("min(9, 2 + L * 0.25)", 4.5)]
    [InlineData("floor(3 + L*0.1)", 4)]
    [InlineData("50 + 25*(1*3+1^1.3)", 150)]
    [InlineData("2 + 3 * 4", 14)]
    [InlineData("2 ^ 3 ^ 2", 512)]
    [InlineData("-2 ^ 2", -4)]
    [InlineData("10 - 2 - 3", 5)]
    [InlineData("L - 2 + 3", 11)]
    [InlineData("8 / 2 / 2", 2)]
    [InlineData("L--2", 8)]
    [InlineData("((L + 2) * (L - 8)) / 4", 6)]
    [InlineData("1e5", 100_000)]
    [InlineData("round(2.5) + round(3.5)", 6)]
    [InlineData("ifelse(L, 7, 3)", 7)]
    [InlineData("ifelse(0.4, 7, 3)", 3)]
    [InlineData("ifelse(L, 10.4, 1, 2)", 1)]
    [InlineData("compar(L, 11, 10, 20)", 20)]
    [InlineData("compar(L, 10, 10, 20)", 10)]
    [InlineData("atan2(1, 1) * 4 / PI", 1)]
    [InlineData("mod(-7, 3)", -1)]
    [InlineData("lerp(10, 20, 1.5)", 25)]
    [InlineData("max(-5)", 0)]
    [InlineData("absL", 10)]
    [InlineData("PIx", Math.PI)]
    [InlineData("exp", Math.E)]
    [InlineData("unknown + 1", 1)]
    public void A_formula_gives_what_its_designer_was_promised(string formula, double expected) =>
        Assert.Equal(expected, new Expression(formula).Evaluate(level10), 12);

    [Theory]
    [InlineData("2 * -3")]
    [InlineData("2 ^ -1")]
    [InlineData("1e-5")]
    [InlineData("rnd()")]
    [InlineData("(1 + 2")]
    [InlineData("min")]
    [InlineData("5 apples")]
    [InlineData("(&0;)")]
    public void A_broken_formula_gives_0_and_one_line_that_names_it_and_its_owner(string formula)
    {
        var expression = new Expression(formula) { Owner = "carrot" };

        Assert.Equal([0, 0], [expression.Evaluate(), expression.Evaluate(level10)]);
        Assert.Null(expression.GetArguments());
        var line = Assert.Single(TakeErrors());
        Assert.Contains(formula, line);
        Assert.Contains("carrot", line);
    }

    [Fact]
    public void Ten_thousand_nested_brackets_do_no_harm()
    {
        var formula = new string('(', 10_000) + "1" + new string(')', 10_000);
        Assert.True(new Expression(formula).Evaluate() is 0 or 1);
        TakeErrors();
    }

    [Fact]
    public void A_formula_reads_and_writes_a_point_on_a_device_with_decimal_commas()
    {
        using var _ = new Culture("ru-RU");
        Assert.Equal(2.5, new Expression("1.25 * 2").Evaluate());
        Assert.Equal("2.5", 2.5.ToPlainString());
    }

    [Theory]
    [InlineData(1e20, "100000000000000000000")]
    [InlineData(0.00001, "0.00001")]
    [InlineData(-1.5e-7, "-0.00000015")]
    [InlineData(1234.5, "1234.5")]
    [InlineData(0, "0")]
    public void A_number_of_any_size_survives_as_a_formula(double number, string formula)
    {
        Assert.Equal(formula, number.ToPlainString());
        Assert.Equal(number, new Expression(formula).Evaluate());
    }

    [Fact]
    public void Arguments_keep_their_values_and_later_ones_win()
    {
        var expression = new Expression("L * 2 + R");
        Assert.Equal(7, expression.Evaluate(new("L", 1), new("L", 3), new("R", 1), new("unused", 9)));
        Assert.Equal(7, expression.Evaluate());
        Assert.Equal(9, expression.Evaluate([new("L", 4)], null, new List<Expression.Arg> { new("R", 1) }));
        Assert.True(expression.GotArgument("L"));
        Assert.False(expression.GotArgument("l"));
    }

    [Fact]
    public void A_copied_formula_gives_what_the_original_does()
    {
        var price = new Expression("max(5, L) * 2");
        price.Evaluate(level10);
        Assert.Equal([20, 10], [ExSystemObject.DeepClone(price).Evaluate(), ExSystemObject.DeepClone(price).Evaluate(new Expression.Arg("L", 1))]);
    }

    [Fact]
    public void Saved_arguments_give_way_to_the_callers()
    {
        var expression = new ExpressionSavedArgs("L + R") { SavedArguments = { new("L", 1), new("R", 2) } };
        Assert.Equal([12, 3], [expression.Evaluate(level10), expression.Evaluate()]);
    }

    [Theory]
    [InlineData("2.5", 2)]
    [InlineData("-3.5", -4)]
    [InlineData("1 / 0", int.MaxValue)]
    [InlineData("-1 / 0", int.MinValue)]
    [InlineData("sqrt(0 - 1)", 0)]
    [InlineData("", 0)]
    public void A_whole_number_is_the_nearest_one(string formula, int expected) =>
        Assert.Equal(expected, new Expression(formula).EvaluateToInt());

    [Fact]
    public void Evaluating_leaves_no_garbage()
    {
        var expression = new Expression("min(9, 2 + L * 0.25) * R");
        double Evaluate() => expression.Evaluate(new Expression.Arg("L", 10), new Expression.Arg("R", 2));
        Assert.Equal(0, HeadlessRun.GarbageOf(() => Evaluate()));
    }
}
