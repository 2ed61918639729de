namespace Tervik.SDK;

/// <summary>The names of the events that the game reports.</summary>
public class StatEvent : CustomEnum<string>
{
    public static readonly StatEvent PAYMENT = new("PAYMENT");
    public static readonly StatEvent BANNER_SHOW = new("BANNER_SHOW");
    public static readonly StatEvent BANNER_STORE = new("BANNER_STORE");
    public static readonly StatEvent BANNER_INSTALL = new("BANNER_INSTALL");
    public static readonly StatEvent ICON_SHOW = new("ICON_SHOW");
    public static readonly StatEvent ICON_STORE = new("ICON_STORE");
    public static readonly StatEvent ICON_INSTALL = new("ICON_INSTALL");
    public static readonly StatEvent ICON_GAME = new("ICON_GAME");
    public static readonly StatEvent FIRST = new("FIRST");
    public static readonly StatEvent LOGIN = new("LOGIN");
    public static readonly StatEvent AD = new("AD");
    public static readonly StatEvent INTER = new("INTER");
    public static readonly StatEvent AD_FAIL = new("AD_FAIL");
    public static readonly StatEvent DirectDeepLink = new("DIRECT_DEEP_LINK");
    public static readonly StatEvent DeferredDeepLink = new("DEFERRED_DEEP_LINK");
    public static readonly StatEvent SHARE = new("SHARE");

    /// <summary>An event of its own kind; its first parameter is its name.</summary>
    public static readonly StatEvent EVENT = new("EVENT");
    public static readonly StatEvent LEVEL = new("LEVEL");
    public static readonly StatEvent PRELOAD = new("PRELOAD_STARTED");
    public static readonly StatEvent PRELOAD_COMPLETED = new("PRELOAD_COMPLETED");

    public StatEvent() { }

    public StatEvent(string value) : base(value) { }
}
