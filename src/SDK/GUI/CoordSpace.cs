namespace Tervik.SDK.GUI;

/// <summary>In which terms a place is given.</summary>
public enum CoordSpace
{
    /// <summary>Where interface elements stand, as the canvas camera sees them.</summary>
    UISpace,

    /// <summary>Where the town stands, as the main camera sees it.</summary>
    WorldSpace,

    /// <summary>Pixels of the window.</summary>
    ScreenSpace,

    /// <summary>Units on the canvas, from its middle.</summary>
    UISpaceLocal,
}
