/*
 * Switches its scene object on or off by the state of the areas in Dependencies. Each unlocking,
 * timer change or level-up of the player leads to Check, which asks IsShown for the rule and turns
 * the answer round for the hiding modes. The handlers are added and removed over the same
 * Dependencies, so that array must not be replaced in between.
 */
namespace Tervik.SDK.World.Areas;

/// <summary>Is there or not as some areas are: a fence before closed land, a sign on land that can be bought.</summary>
public sealed class AreaDecorElement : Component
{
    public enum ShowMode
    {
        ShowWhenClosed = 0,
        ShowWhenOpenable = 1,
        ShowAlways = 2,
        ShowWhenAllClosed = 3,
        ShowWhenAnyClosed = 4,
        ShowWhenAnyOpenable = 5,
        ShowWhenAllOpenable = 6,
        ShowWhenAllSameUnlockedState = 7,
        HideAlways = -2,
        HideWhenAllClosed = -3,
        HideWhenAnyClosed = -4,
        HideWhenAnyOpenable = -5,
        HideWhenAllOpenable = -6,
        HideWhenAllSameUnlockedState = -7,
    }

    [Designer] public Area[] Dependencies { get; set; } = [];
    [Designer] public ShowMode Mode { get; set; } = ShowMode.ShowWhenAnyClosed;

    /// <summary>
    /// A negative mode is the opposite of the positive one with the same number, so new pairs must
    /// keep this. HideWhenAnyClosed (-4) asks rule 4; with one area closed that is true, Mode &gt;=
    /// 0 is false, and the object goes off.
    /// </summary>
    public void Check() => SceneObject.IsOn = IsShown((ShowMode)Math.Abs((int)Mode)) == Mode >= 0;

    public void Check(bool _) => Check();

    /// <summary>
    /// Without dependencies "any" is false and "all" is true.
    /// </summary>
    public bool CheckVisible(Predicate<Area> _condition, bool _any) =>
        _any ? Array.Exists(Dependencies, _condition) : Array.TrueForAll(Dependencies, _condition);

    protected override void OnWake()
    {
        foreach (var area in Dependencies)
        {
            area.OnUnlocked += Check;
            area.OnTimerStatus += Check;
        }
        Player.OnLevelUp += Check;
    }

    protected override void OnDestroy()
    {
        foreach (var area in Dependencies)
        {
            area.OnUnlocked -= Check;
            area.OnTimerStatus -= Check;
        }
        Player.OnLevelUp -= Check;
    }

    void Check(Player _) => Check();

    bool IsShown(ShowMode mode) => mode switch
    {
        ShowMode.ShowWhenOpenable or ShowMode.ShowWhenAnyOpenable => CheckVisible(area => area.EnabledForOpen, true),
        ShowMode.ShowWhenAllOpenable => CheckVisible(area => area.EnabledForOpen, false),
        ShowMode.ShowAlways => true,
        ShowMode.ShowWhenAnyClosed => !CheckVisible(area => area.Unlocked, false),
        ShowMode.ShowWhenAllSameUnlockedState => CheckVisible(area => area.Unlocked == Dependencies[0].Unlocked, false),
        _ => !CheckVisible(area => area.Unlocked, true),
    };
}
