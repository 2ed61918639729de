namespace Tervik.Engine.Fonts;

/// <summary>A line of a text: some of its letters and their width for a font size of 1.</summary>
readonly record struct TextLine(int First, int End, float Width);
