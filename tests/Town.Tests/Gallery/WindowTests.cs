/*
 * Opens the windows listed in Showcase one after another and measures or closes them as a player
 * would. The tests go through InEach, which opens a showcase, lets it settle, applies a look to
 * the topmost window and closes everything before the next. FindFaults is the look that checks
 * layout: it turns texts and controls into screen pixels with the helpers at the end and describes
 * what is wrong in words. Faults are gathered over all showcases, so one failure tells of them
 * together.
 */
namespace Tervik.Town.Tests.Gallery;

/// <summary>What holds for every window, the ones still to come included.</summary>
public class WindowTests : TownRun
{
    /// <summary>In pixels; smaller letters can't be read.</summary>
    const float SmallestLetter = 9;

    /// <summary>
    /// Four sizes times two languages make eight cases, with a tall window among the sizes.
    /// </summary>
    public static TheoryData<int, int, LanguageCode> Shapes => new(
        from size in new[] { (800, 600), (1280, 720), (2560, 1080), (720, 1280) }
        from language in new[] { LanguageCode.EN, LanguageCode.RU }
        select (size.Item1, size.Item2, language));

    [Theory, MemberData(nameof(Shapes))]
    public void Everything_in_every_window_fits_and_can_be_reached(int width, int height, LanguageCode language)
    {
        Enter();
        Screen.SetSize(new(width, height));
        Language.CurrentLanguage = language;
        Play(1);
        var faults = Showcase.All.SelectMany(window => InEach(window, FindFaults)).ToList();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Theory]
    [InlineData(800, 600)]
    [InlineData(600, 800)]
    public void What_always_lies_over_the_town_can_be_read_in_small_windows(int width, int height)
    {
        // The size is set before the town is entered, so what is built on entry meets the small
        // window from the start.
        Screen.SetSize(new(width, height));
        Enter();
        var texts = Scenes.Active.Roots.SelectMany(root => root.GetAllInChildren<Text>()).Where(text => text.Shown != "").ToList();
        // Assert.All passes on an empty list, so these two texts prove that there was something to
        // measure.
        Assert.Contains(texts, text => text.Shown == "400");
        Assert.Contains(texts, text => text.Shown == "150");
        Assert.All(texts, text => Assert.True(text.ShownSize * PixelsOf(text.Rect) >= SmallestLetter, $"\"{text.Shown}\" is too small to read"));
    }

    [Fact]
    public void Every_window_is_shown_in_the_gallery_and_opens_at_once()
    {
        Enter();
        // A showcase may leave several windows open, so the types of all opened ones are noted,
        // not just the topmost. What is left of Existing has no showcase, and the other tests here
        // would pass it over unnoticed.
        var shown = Showcase.All.SelectMany(window => InEach(window, _ => WindowBase.Opened.Select(opened => opened.GetType()).ToList())).ToHashSet();
        Assert.Empty(WindowBase.Existing.Keys.Except(shown).Select(type => $"{type.Name} needs a {nameof(Showcase)}"));
    }

    [Fact]
    public void Every_window_closes_by_Escape_by_its_cross_and_by_a_tap_beside_it()
    {
        Enter();
        // Each way needs the window open again, so every showcase is opened once per way. The tap
        // goes to a pixel 3 from both edges, to land beside the window.
        Action<WindowBase>[] ways = [_ => Press(Key.Escape), ClickCross, _ => Click(new Vector2(3, 3))];
        foreach (var showcase in Showcase.All)
            foreach (var close in ways)
                Assert.Empty(InEach(showcase, window =>
                {
                    // Secondary windows and those that close by hand only are exempt, and an empty
                    // result counts as no fault.
                    if (window.Settings.IsSecondary() || window.Settings.IsManualCloseOnly())
                        return Array.Empty<string>();
                    close(window);
                    return window.IsOpened ? [$"{showcase.Name} stays open"] : Array.Empty<string>();
                }));
    }

    /// <summary>What leaves the map in sight closes when the player turns to that, and needs no cross.</summary>
    static void ClickCross(WindowBase window)
    {
        if (window.GetInChildren<CloseButton>() is { } cross)
            Click(UIProbe.PixelOf(cross.SceneObject));
        else if (window.Get<MapTapCloser>() != null)
            Press(Key.Escape);
    }

    /// <summary>Looks at a window when it has come to rest, and closes everything again.</summary>
    List<T> InEach<T>(Showcase showcase, Func<WindowBase, IEnumerable<T>> look)
    {
        // Taking off a handler that is already gone does nothing, so this may run again for each
        // showcase.
        WindowBase.CanOpenGlobal -= LeaveGifts;
        showcase.Open();
        Assert.True(WindowBase.Opened.Count > 0, $"{showcase.Name} opens nothing");
        Play(1.5);
        // The result is copied into a list while the window is still open. FindFaults is a lazy
        // iterator, and without the copy it would measure only after everything had been closed.
        List<T> seen = [.. look(WindowBase.Opened[^1])];
        GUIManager.CloseAllWindows(forced: true);
        Play(0.5);
        return seen;
    }

    /// <summary>
    /// Yields one line per fault, so a single text can appear several times. Texts that are empty
    /// or scrolled out of their mask are left out at the start, since their letters can't disturb
    /// anyone.
    /// </summary>
    static IEnumerable<string> FindFaults(WindowBase window)
    {
        var texts = window.SceneObject.GetAllInChildren<Text>().Where(text => text.Shown != "" && IsInSight(text.Rect)).ToList();
        var inWindow = new Rect(0, 0, Screen.Size.X, Screen.Size.Y);
        foreach (var text in texts)
        {
            if (text.Shown.Contains("#!#"))
                yield return Tell(text, "has no text");
            if (!Fits(text))
                yield return Tell(text, "doesn't fit");
            if (text.ShownSize * PixelsOf(text.Rect) < SmallestLetter)
                yield return Tell(text, "is too small to read");
            // Being in a list excuses a text from staying inside the window, but not from fitting
            // its own box or being large enough.
            if (!IsScrolled(text) && !Covers(inWindow, Letters(text)))
                yield return Tell(text, "leaves the window");
        }
        // Starting j after i compares each pair once and never a text with itself.
        for (var i = 0; i < texts.Count; i++)
            for (var j = i + 1; j < texts.Count; j++)
                if (Shrunk(Letters(texts[i])).Overlaps(Shrunk(Letters(texts[j]))))
                    yield return Tell(texts[i], $"lies over \"{texts[j].Shown}\"");
        foreach (var control in window.SceneObject.GetAllInChildren<Control>().Where(control => !IsScrolled(control)))
        {
            // A control outside the window is reported for that alone, as the test for being hit
            // comes second.
            if (!Covers(inWindow, Place((RectTransform)control.Transform, ((RectTransform)control.Transform).Rect)))
                yield return Tell(control, "leaves the window");
            else if (!UIProbe.CanBeHit(control.SceneObject))
                yield return Tell(control, "is covered");
        }

        string Tell(Component part, string fault) => $"{window.GetType().Name}: {PathOf(part.Transform, window.Transform)} {(part as Text)?.Shown} {fault}";
    }

    /// <summary>
    /// Climbs from the part up to the window and joins the names on the way back. A title in a
    /// panel of the window gives "/Panel/Title", the window itself gives "".
    /// </summary>
    static string PathOf(Transform part, Transform window) => part == window || part.Parent == null ? "" : $"{PathOf(part.Parent, window)}/{part.Name}";

    /// <summary>
    /// Measure works in the unshrunk size, so the width is divided by the scale and the result
    /// multiplied by it. With Size 20 and ShownSize 10 the scale is 0.5: a box 100 wide wraps at
    /// 200, and a measured 180 becomes 90. One unit of slack absorbs rounding.
    /// </summary>
    static bool Fits(Text text)
    {
        var (scale, room) = (text.ShownSize / text.Size, text.Rect.Size + Vector2.One);
        var needed = text.Measure(text.Wraps ? text.Rect.Size.X / scale : float.PositiveInfinity) * scale;
        return needed.X <= room.X && needed.Y <= room.Y;
    }

    /// <summary>The pixels that the letters take.</summary>
    static Rect Letters(Text text)
    {
        var (scale, own) = (text.ShownSize / text.Size, text.Rect.Rect);
        var needed = text.Measure(text.Wraps ? own.Width / scale : float.PositiveInfinity) * scale;
        // Align shares out the free room: in a box 100 wide with letters 40 wide, 0 starts at the
        // left edge, 0.5 at 30 and 1 at 60.
        var corner = own.Min + (own.Size - needed) * text.Align;
        return Place(text.Rect, new(corner.X, corner.Y, needed.X, needed.Y));
    }

    static Rect Place(RectTransform element, Rect part) => Rect.FromMinMax(Canvas.ToScreen(element, part.Min), Canvas.ToScreen(element, part.Max));

    /// <summary>
    /// Gives the pixels per unit by projecting a strip 100 units high. If it covers 50 pixels the
    /// result is 0.5, so letters of size 18 come to 9 pixels and are just large enough.
    /// </summary>
    static float PixelsOf(RectTransform element) => Place(element, new(0, 0, 0, 100)).Height / 100;

    /// <summary>
    /// Takes 2 pixels off each side, so two texts whose boxes cross by less than 4 pixels don't
    /// count as lying over each other.
    /// </summary>
    static Rect Shrunk(Rect letters) => Rect.FromMinMax(letters.Min + Vector2.One * 2, letters.Max - Vector2.One * 2);

    /// <summary>
    /// Allows one pixel beyond each edge, so that rounding isn't taken for a fault.
    /// </summary>
    static bool Covers(Rect all, Rect part) => part.X >= all.X - 1 && part.Y >= all.Y - 1 && part.Max.X <= all.Max.X + 1 && part.Max.Y <= all.Max.Y + 1;

    /// <summary>What lies in a list comes into sight by scrolling.</summary>
    static bool IsScrolled(Component part) => part.GetInParents<Mask>() != null;

    /// <summary>
    /// Without a mask above it an element counts as in sight. Under a mask it is enough that a part
    /// of it shows.
    /// </summary>
    static bool IsInSight(RectTransform element) =>
        element.SceneObject.GetInParents<Mask>() is not { } mask
        || Place((RectTransform)mask.Transform, ((RectTransform)mask.Transform).Rect).Overlaps(Place(element, element.Rect));
}
