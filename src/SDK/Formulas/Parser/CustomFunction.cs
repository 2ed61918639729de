namespace ExpressionParser;

/// <summary>Names its function by number, because copies of objects leave delegates behind.</summary>
sealed class CustomFunction(int function, IValue[] parameters) : IValue
{
    // Kept, so that evaluating leaves no garbage.
    readonly double[] arguments = new double[parameters.Length];

    public double Value
    {
        get
        {
            for (var i = 0; i < arguments.Length; i++)
                arguments[i] = parameters[i].Value;
            return Functions.Call(function, arguments);
        }
    }
}
