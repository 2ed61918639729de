namespace Tervik.SDK.Values;

/// <summary>Collects a sequence at once, where a query would only run later.</summary>
public static class ExEnumerable
{
    public static List<T> ToList<T>(IEnumerable<T> source) => [.. source];

    public static T[] ToArray<T>(IEnumerable<T> source) => [.. source];

    public static List<TResult> Select<T, TResult>(IEnumerable<T> source, Func<T, TResult> selector)
    {
        var results = new List<TResult>();
        foreach (var element in source)
            results.Add(selector(element));
        return results;
    }
}
