namespace Tervik.Engine.Content;

/// <summary>Something in a designer's file that has to be mended, and where.</summary>
public sealed record ContentError(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}
