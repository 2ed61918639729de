namespace ExpressionParser;

sealed class CustomFunction(Func<double[], double> function, IValue[] parameters) : IValue
{
    // Kept, so that evaluating leaves no garbage.
    readonly double[] arguments = new double[parameters.Length];

    public double Value
    {
        get
        {
            for (var i = 0; i < arguments.Length; i++)
                arguments[i] = parameters[i].Value;
            return function(arguments);
        }
    }
}
