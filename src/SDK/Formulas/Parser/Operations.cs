/*
 * Computes the arithmetic of a parsed formula. Each node reads its operands whenever its own Value
 * is read and stores no result, so a newly set Parameter shows at the next read. Subtraction and
 * division have no nodes of their own: 10 - 4 is the sum of 10 and -4, 8 / 2 the product of 8 and
 * 0.5.
 */
namespace ExpressionParser;

sealed class OperationSum(IValue[] values) : IValue
{
    public double Value
    {
        get
        {
            var sum = 0.0;
            foreach (var value in values)
                sum += value.Value;
            return sum;
        }
    }
}

sealed class OperationProduct(IValue[] values) : IValue
{
    public double Value
    {
        get
        {
            var product = 1.0;
            foreach (var value in values)
                product *= value.Value;
            return product;
        }
    }
}

sealed class OperationNegate(IValue value) : IValue
{
    public double Value => -value.Value;
}

sealed class OperationReciprocal(IValue value) : IValue
{
    /// <summary>
    /// With doubles, a divisor of 0 gives infinity and no exception.
    /// </summary>
    public double Value => 1 / value.Value;
}

sealed class OperationPower(IValue value, IValue power) : IValue
{
    public double Value => Math.Pow(value.Value, power.Value);
}

/// <summary>The arguments of a function. Elsewhere only the first of them counts.</summary>
sealed class MultiParameterList(IValue[] values) : IValue
{
    public IValue[] Values => values;

    public double Value => values.Length > 0 ? values[0].Value : 0;
}
