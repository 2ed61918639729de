namespace Tervik.Engine.Fonts;

/// <summary>One letter of a text.</summary>
/// <param name="Index">Where it stands in the text as written, marks included.</param>
/// <param name="Color">Its own colour, if a mark gave it one.</param>
readonly record struct Letter(int Code, int Index, Color? Color)
{
    /// <summary>The distance from the start of its line, for a font size of 1.</summary>
    public float X { get; init; }
}
