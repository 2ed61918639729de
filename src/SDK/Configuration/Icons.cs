/*
 * Declares the interface's icons as named values over an int, and lets code go straight from an
 * icon to its sprite through IconManager.
 */
namespace Tervik.SDK.Configuration;

/// <summary>The names of the interface's icons.</summary>
public class Icons : CustomEnum<int>
{
    public static readonly Icons ok = new(1);
    public static readonly Icons cancel = new(2);
    public static readonly Icons defaultItem = new(3);
    public static readonly Icons basket_start = new(4);
    public static readonly Icons citizen = new(14);
    public static readonly Icons area = new(15);
    public static readonly Icons people = new(16);
    public static readonly Icons wip = new(18);
    public static readonly Icons flip = new(19);
    public static readonly Icons facebook = new(20);

    public Icons() { }

    public Icons(int value) : base(value) { }
}

public static class ExIcons
{
    /// <summary>
    /// As an extension method this can be called on a null icon, which is passed on as it is.
    /// </summary>
    public static Sprite? GetSprite(this Icons? icon) => IconManager.Get(icon);
}
