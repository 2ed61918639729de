namespace Tervik.Town.Lessons;

/// <summary>Where somebody speaks to the player.</summary>
public enum TutorialPosition
{
    TopLeft = 0,
    TopRight = 1,
    BottomLeft = 2,
    BottomRight = 3,

    /// <summary>In a balloon over his head.</summary>
    OverHead = 4,
    Top = 5,
    Bottom = 6,
}
