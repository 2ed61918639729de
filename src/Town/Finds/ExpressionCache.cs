namespace Tervik.Town.Finds;

/// <summary>A formula for whole numbers that grow with the player's level, "L". "U" is the level at which a thing is unlocked.</summary>
public sealed class ExpressionCache : Expression
{
    /// <summary>By level, beginning with 1.</summary>
    int[] values = [];

    public ExpressionCache() { }

    public ExpressionCache(string? formula) : base(formula) { }

    public int Value => ValueFor(Player.Current.level);

    public int ValueFor(int level) => ExList.GetClamped(values, level - 1, -1);

    public void Refresh(int unlockLevel) =>
        values = [.. Enumerable.Range(1, PlayerExperience.Maxlevel).Select(level => (int)Math.Floor(Evaluate(level, unlockLevel)))];

    public double Evaluate(int level, int unlockLevel) => Evaluate(new Arg("L", level), new Arg("U", unlockLevel));

    public static implicit operator int(ExpressionCache? cache) => cache?.Value ?? -1;
}
