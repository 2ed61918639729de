/*
 * Tells text that is no formula from errors during evaluation.
 */
namespace ExpressionParser;

public sealed class ParseException(string message) : Exception(message);
