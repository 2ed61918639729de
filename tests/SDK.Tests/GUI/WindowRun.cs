/*
 * Builds the town in which the window tests run: content is registered as JSON under names, a
 * scene is loaded from it, and small window classes record or provoke what the tests look at. The
 * constructor runs before each test, opens the content and then calls Enter, which a test may call
 * again to move on to another town. The order of the canvas children, the window settings and the
 * animation lengths all show up in expected values of the tests, so a change here has to be
 * followed there.
 */
namespace Tervik.SDK.Tests.GUI;

/// <summary>A town with a canvas on which some small windows lie, made from content as a designer writes it.</summary>
public abstract class WindowRun : FreshRun
{
    protected WindowRun()
    {
        // Only the shop has an Animator, so Shop takes 0.4 seconds to close while Note and Bank
        // vanish at once. All three inherit the Close button of the panel. The shade starts
        // between Shop and Bank, and Bank starts inactive.
        TestContent.Open(
            ("window", """
                {
                  "type": "AnimatorController",
                  "states": {
                    "Show": { "clip": { "parts": { "": { "scale": "0: 0.6, 0.4: 1" } } } },
                    "Hide": { "clip": { "parts": { "": { "scale": "0: 1, 0.4: 0.6" } } } }
                  }
                }
                """),
            ("sounds/close", """{ "tracks": [{ "play": [{}], "notes": "C4" }] }"""),
            ("panel", """
                {
                  "type": "Template", "rect": { "size": [400, 300] }, "components": [{ "type": "Image" }],
                  "children": [
                    {
                      "name": "Close", "rect": { "anchor": "top right", "size": [40, 40] },
                      "components": [{ "type": "Image" }, { "type": "Button", "clicked": [{ "on": "/", "call": "CloseAll" }] }]
                    }
                  ]
                }
                """),
            ("shop", """
                {
                  "type": "Template", "template": "panel", "components": [{ "type": "Animator", "controller": "window" }, { "type": "Shop", "closeSound": "close" }],
                  "children": [{ "name": "Field", "rect": { "size": [200, 40] }, "components": [{ "type": "Image" }, { "type": "InputField" }] }]
                }
                """),
            ("note", """
                { "type": "Template", "template": "panel", "components": [{ "type": "Note", "settings": "Popup" }] }
                """),
            ("bank", """
                { "type": "Template", "template": "panel", "components": [{ "type": "Bank", "settings": "ManualCloseOnly, HideMainUI", "remainingUIParts": ["Bubbles"] }] }
                """),
            ("town", """
                {
                  "type": "SceneTemplate",
                  "objects": [
                    { "name": "Clock", "components": [{ "type": "Clocks" }, { "type": "Delay" }] },
                    {
                      "name": "Canvas", "layer": "UI", "rect": {}, "components": [{ "type": "Canvas" }, { "type": "GUIManager" }],
                      "children": [
                        { "name": "Note", "template": "note" },
                        { "name": "Shop", "template": "shop" },
                        {
                          "name": "Shade", "rect": { "fill": 0 },
                          "components": [{ "type": "WindowBackground", "solidBackground": "Solid", "clickArea": ".", "speed": 2 }, { "type": "Image", "color": "#00000000" }],
                          "children": [{ "name": "Solid", "rect": { "fill": 0 }, "components": [{ "type": "ShowHidePanel" }, { "type": "Image", "color": "#00000080", "isEnabled": false }] }]
                        },
                        { "name": "Bank", "template": "bank", "active": false }
                      ]
                    }
                  ]
                }
                """));
        // Comes last because Enter looks the town up by name in the content opened above.
        Enter();
    }

    protected static Shop Shop => GUIManager.GetWindow<Shop>()!;
    protected static Note Note => GUIManager.GetWindow<Note>()!;
    protected static Bank Bank => GUIManager.GetWindow<Bank>()!;

    /// <summary>Beside every window.</summary>
    protected static Vector2 Beside => new(50, 50);

    /// <summary>
    /// Found through the current shade, so it needs a loaded town. Its colour ends in 80, an alpha
    /// of 128 / 255 = 0.502, which a test sees as 0.5 after rounding.
    /// </summary>
    protected static Image Solid => WindowBackground.Instance!.SceneObject.Find("Solid")!.Get<Image>()!;

    /// <summary>
    /// The order of the children is the order of drawing, with the last one in front.
    /// </summary>
    protected static IEnumerable<string> Order => GUIManager.Canvas!.Transform.Children.Select(child => child.Name);

    /// <summary>Loads the town in place of whatever was there.</summary>
    protected static void Enter()
    {
        // The windows have been prepared by the time this method returns. The test with the broken
        // Note relies on that, since it resets the flag and collects the error right afterwards.
        Assets.Get<SceneTemplate>("town").Load().Finish();
        Frames(4);
    }
}

public sealed class Shop : WindowBase
{
    /// <summary>
    /// Answers both TryOpen and TryClose. While it is true, Open returns false and a plain Close
    /// leaves the window open; only the forced calls get past it.
    /// </summary>
    public bool Refuses { get; set; }

    /// <summary>
    /// Belongs to one window, so the Shop of a new town starts with an empty list. "gone" comes
    /// last and is missing when the window is opened again before its closing animation has ended.
    /// </summary>
    public List<string> Told { get; } = [];

    protected override bool TryOpen() => !Refuses;
    protected override bool TryClose() => !Refuses;
    protected override void OnOpen() => Told.Add("open");
    protected override void OnClose() => Told.Add("close");
    protected override void OnAfterClose() => Told.Add("after close");
    protected override void OnAnimatorFinish() => Told.Add("gone");
}

public sealed class Note : WindowBase
{
    public static bool IsBroken { get; set; }

    public override void Initialize()
    {
        // The base class has done its part when the exception comes, so the manager meets a window
        // that failed halfway, not one that never began.
        base.Initialize();
        if (IsBroken)
            throw new InvalidOperationException("Ink is missing.");
    }
}

/// <summary>
/// Differs from the others only by its template: it stays when another window opens, and it hides
/// the main interface except for Bubbles while it is open.
/// </summary>
public sealed class Bank : WindowBase;

/// <summary>One that nobody has made a template for.</summary>
public sealed class Lottery : WindowBase;
