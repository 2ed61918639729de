namespace Tervik.Engine.Parsing;

/// <summary>Something in a designer's file that has to be mended, and where.</summary>
public sealed record ContentError(string File, int Line, string Message)
{
    /// <summary>Whether nobody foresaw it, so that it says what an exception said.</summary>
    public bool IsUnforeseen { get; init; }

    /// <summary>Reads something of a file. What nobody foresaw is told as a mistake too, unless it may follow from another one.</summary>
    internal static void Catch(string file, ICollection<ContentError> errors, Action read)
    {
        if (Guard.Try(read, static read => read()) is { } error && errors.Count == 0)
            errors.Add(new(file, 1, error.Message) { IsUnforeseen = true });
    }

    public override string ToString() => $"{File}({Line}): {Message}";
}
