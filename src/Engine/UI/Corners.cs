/*
 * Names any set of a rectangle's corners in one combined value.
 */
namespace Tervik.Engine.UI;

/// <summary>Corners of a rectangle, counter-clockwise.</summary>
[Flags]
public enum Corners
{
    None = 0, TopRight = 1, TopLeft = 2, BottomLeft = 4, BottomRight = 8,
    /// <summary>
    /// Sides share corners, so Top | Left is 3 | 6 = 7, lacking only BottomRight.
    /// </summary>
    Top = TopLeft | TopRight, Bottom = BottomLeft | BottomRight, Left = TopLeft | BottomLeft, Right = TopRight | BottomRight, All = 15,
}
