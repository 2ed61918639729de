/*
 * Holds two values of one type, compared by their contents.
 */
namespace Tervik.SDK.Values;

public record struct Pair<T>([property: Designer] T Left, [property: Designer] T Right);
