namespace Tervik.Bench;

/// <summary>What a designer's formula costs once it has been read.</summary>
static class Formulas
{
    public static void Measure(Table table)
    {
        Table.Title("A formula with two arguments");
        var price = new Expression("min(900, 50 + L * 2.5) * R");
        void Evaluate() => price.Evaluate(new Expression.Arg("L", 10), new Expression.Arg("R", 2));
        table.Row(price.Formula!, Table.Seconds(Evaluate, 100_000) * 1e9, 100, "ns");
        table.Row("garbage", Table.Garbage(Evaluate), 0, "B");
    }
}
