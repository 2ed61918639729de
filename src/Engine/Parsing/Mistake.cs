namespace Tervik.Engine.Parsing;

/// <summary>Ends the reading of one value that makes no sense.</summary>
sealed class Mistake(Entry at, string message) : Exception(message)
{
    public ContentError Error => new(at.File, at.Line, Message);
}
