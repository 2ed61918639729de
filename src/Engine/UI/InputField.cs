/*
 * Keeps a line of text with two places in it, caret and anchor; what lies between them is marked,
 * and nothing is when they are equal. Pointer events take the focus and move these places, and
 * while the field has focus OnFrame reads the keys through Edit. Typing, pasting and erasing all
 * end in Replace, which goes through the Value setter, where the limit, the label and Changed are
 * dealt with. ShowCaret runs after the keys, so that the bars made in OnWake and the label's shift
 * match the text of the same frame.
 */
namespace Tervik.Engine.UI;

/// <summary>A line of text that the player writes. The pointer and the keys move the caret, mark, copy and paste as everywhere else.</summary>
public sealed class InputField : Control, IPressHandler, IDragHandler
{
    const float BlinkTime = 0.5f;

    string value = "";
    int caret;
    int anchor;
    double editedAt;
    Image? caretLine;
    Image? marking;
    bool hadFocus;
    /// <summary>
    /// Where the label lay on waking. The shift is added to this and not to the present position,
    /// so it doesn't pile up.
    /// </summary>
    Vector2 labelPlace;
    float shift;

    /// <summary>Shows what is written; it lies in the field, left aligned, and moves when the line gets too long.</summary>
    [Designer] public Text? Label { get; set; }

    /// <summary>Shown while nothing is written.</summary>
    [Designer] public SceneObject? Placeholder { get; set; }

    /// <summary>The most characters it takes; 0 for any number.</summary>
    [Designer] public int Limit { get; set; }

    [Designer] public Color MarkingColor { get; set; } = Color.Parse("#4FB4E880");

    [Designer]
    public string Value
    {
        get => value;
        set
        {
            // Both places are pulled in even if the text turns out the same, since a place past
            // the end would break the slices in Replace.
            var next = Limit > 0 && value.Length > Limit ? value[..Limit] : value;
            (caret, anchor) = (Math.Min(caret, next.Length), Math.Min(anchor, next.Length));
            // A listener of Changed that sets the very text it was told ends here, not in an
            // endless round.
            if (next == this.value)
                return;
            this.value = next;
            Show();
            if (IsActive)
                Changed?.Invoke(next);
        }
    }

    /// <summary>Told the text after every change.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Told the text when the player presses Enter.</summary>
    public Action<string>? Submitted { get; set; }

    public bool IsFocused => UIEvents.Focus == this;

    int First => Math.Min(caret, anchor);
    int Last => Math.Max(caret, anchor);

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!CanBeUsed)
            return;
        UIEvents.Focus = this;
        // With Shift the anchor stays, so the marking reaches from there to the place pressed.
        MoveTo(IndexAt(pointer), marks: Input.IsHeld(Key.Shift));
    }

    public void OnPointerUp(PointerEvent pointer) { }
    public void OnBeginDrag(PointerEvent pointer) { }
    public void OnEndDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused)
            MoveTo(IndexAt(pointer), marks: true);
    }

    protected internal override void OnWake()
    {
        if (Label is not { } label)
            return;
        (label.HasMarks, label.Wraps, labelPlace) = (false, false, label.Rect.AnchoredPosition);
        marking = AddBar("Marking", label, MarkingColor);
        caretLine = AddBar("Caret", label, label.Color);
    }

    protected internal override void OnEnable() => Show();

    protected internal override void OnFrame()
    {
        if (IsFocused)
            Edit();
        // One more round after the focus is lost hides the bars, also when Escape gave it up in
        // Edit just now.
        if (IsFocused || hadFocus)
            ShowCaret();
        hadFocus = IsFocused;
    }

    void Edit()
    {
        var marks = Input.IsHeld(Key.Shift);
        if (Input.Typed.Length > 0)
            Replace(string.Concat(Input.Typed.Where(letter => !char.IsControl(letter))));
        // Windows reports AltGr, which writes letters, as both Control and Alt.
        if ((Input.IsHeld(Key.Control) || Input.IsHeld(Key.Command)) && !Input.IsHeld(Key.Alt))
            Command();
        // Without Shift a marking collapses to its near end: with 2 to 5 marked, Left goes to 2
        // and Right to 5, wherever the caret was.
        if (Input.WasStruck(Key.Left))
            MoveTo(First != Last && !marks ? First : Before(caret), marks);
        if (Input.WasStruck(Key.Right))
            MoveTo(First != Last && !marks ? Last : After(caret), marks);
        if (Input.WasStruck(Key.Home))
            MoveTo(0, marks);
        if (Input.WasStruck(Key.End))
            MoveTo(value.Length, marks);
        if (Input.WasStruck(Key.Backspace))
            Erase(Before(caret));
        if (Input.WasStruck(Key.Delete))
            Erase(After(caret));
        if (Input.WasPressed(Key.Enter))
            Submitted?.Invoke(value);
        if (Input.WasPressed(Key.Escape))
            UIEvents.Focus = null;
    }

    void Command()
    {
        if (Input.WasPressed(Key.A))
            (anchor, caret) = (0, value.Length);
        // Copies before the cut below empties the marking. With nothing marked the clipboard keeps
        // what it had.
        if ((Input.WasPressed(Key.C) || Input.WasPressed(Key.X)) && First != Last)
            Clipboard.Text = value[First..Last];
        if (Input.WasPressed(Key.X))
            Replace("");
        // The field holds a single line, so line breaks become spaces.
        if (Input.WasStruck(Key.V))
            Replace(Clipboard.Text.ReplaceLineEndings(" "));
    }

    void Replace(string text)
    {
        // The room is the limit less what stays: with Limit 10 and 3 of 8 characters marked, 5
        // more fit. A text longer than a limit lowered later gives less than 0, which counts as
        // none.
        if (Limit > 0)
            text = text[..Math.Clamp(Limit - (value.Length - (Last - First)), 0, text.Length)];
        // Kept, because the setter may move caret and anchor, and First with them.
        var first = First;
        Value = value[..first] + text + value[Last..];
        // Changed may have set a shorter text meanwhile, so the place is held within the text as
        // it is now.
        caret = anchor = Math.Min(first + text.Length, value.Length);
        editedAt = Time.RealNow;
    }

    /// <summary>Takes away what is marked, or else what lies between the caret and this place.</summary>
    void Erase(int place)
    {
        // Marks the stretch up to the place, which Replace then removes. At either end of the text
        // the place equals the caret and nothing goes.
        if (First == Last)
            anchor = place;
        Replace("");
    }

    void MoveTo(int place, bool marks)
    {
        caret = place;
        if (!marks)
            anchor = place;
        editedAt = Time.RealNow;
    }

    /// <summary>A character outside the first 65,536 takes two places, which are never parted.</summary>
    int Before(int place) => Math.Max(0, place - (place > 1 && char.IsLowSurrogate(value[place - 1]) ? 2 : 1));
    /// <summary>
    /// With such a character at 0 and 1, After(0) gives 2 and Before(2) gives 0.
    /// </summary>
    int After(int place) => Math.Min(value.Length, place + (place < value.Length && char.IsHighSurrogate(value[place]) ? 2 : 1));

    int IndexAt(PointerEvent pointer) =>
        Label is { } label ? label.IndexAt(Canvas.FromScreen(label.Rect, pointer.Position).X) : 0;

    void Show()
    {
        if (Label.IsAlive())
            Label.Value = value;
        if (Placeholder.IsAlive())
            Placeholder.IsOn = value.Length == 0;
    }

    void ShowCaret()
    {
        if (Label is not { } label || caretLine == null || marking == null)
            return;
        // Counted from the last edit or move, so the caret is on right after it: 0.2 s later it
        // shows, at 0.7 s it is off, at 1.2 s on again.
        var isOn = IsFocused && (Time.RealNow - editedAt) % (2 * BlinkTime) < BlinkTime;
        Place(caretLine, label, label.CaretAt(caret), 2, isOn);
        Place(marking, label, label.CaretAt(First), label.CaretAt(Last) - label.CaretAt(First), IsFocused && First != Last);
        KeepInSight(label);
    }

    /// <summary>Moves a line that is wider than the field so that the caret can be seen.</summary>
    void KeepInSight(Text label)
    {
        var room = label.Rect.Size.X;
        var place = label.CaretAt(caret) - label.Rect.Rect.X;
        var end = label.CaretAt(value.Length) - label.Rect.Rect.X;
        // Keeps place + shift between 0 and room, moving no further than needed. With room 100 and
        // the caret at 150, a shift of 0 becomes -50; going back to 80 leaves it there. The inner
        // Max keeps the bounds in order, or Clamp would throw.
        shift = Math.Clamp(shift, -place, MathF.Max(room - place, -place));
        // Leaves no gap after a long line, and puts a line that fits back at 0.
        shift = Math.Clamp(shift, MathF.Min(0, room - end), 0);
        label.Rect.AnchoredPosition = labelPlace + new Vector2(shift, 0);
    }

    static Image AddBar(string name, Text label, Color color)
    {
        var holder = label.SceneObject.Find(name) ?? SceneObject.NewRect(name, label.Transform);
        var bar = holder.GetOrAdd<Image>();
        (bar.Color, bar.CatchesPointer, bar.SceneObject.IsOn) = (color, false, false);
        // Anchored to the label's left edge, which is why Place takes off the rectangle's X. As
        // children of the label the bars move along with its shift.
        bar.Rect.Pivot = bar.Rect.AnchorMin = bar.Rect.AnchorMax = new(0, 0.5f);
        return bar;
    }

    static void Place(Image bar, Text label, float from, float width, bool isOn)
    {
        bar.SceneObject.IsOn = isOn;
        bar.Rect.AnchoredPosition = new(from - label.Rect.Rect.X, 0);
        bar.Rect.Size = new(width, label.ShownSize);
    }
}
