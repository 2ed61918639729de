namespace Tervik.Engine.UserInput;

/// <summary>
/// The pointer and the keys as they stand in this frame. The window, or a test, feeds what happens; it takes effect with the next frame.
/// A press and a release that arrive together are dealt out over two frames, so that no click and no Ctrl+C is lost.
/// </summary>
public static class Input
{
    static readonly Queue<Happening> waiting = [];
    static readonly HashSet<Key> held = [];
    static readonly HashSet<Key> wentDown = [];
    static readonly HashSet<Key> struck = [];

    static Input() => Statics.OnReset(() =>
    {
        waiting.Clear();
        held.Clear();
        wentDown.Clear();
        struck.Clear();
        (Pointer, IsDown, WentDown, WentUp, Wheel, Typed) = (default, false, false, false, 0, "");
    });

    /// <summary>In pixels from the lower left corner of the window.</summary>
    public static Vector2 Pointer { get; private set; }
    public static bool IsDown { get; private set; }
    public static bool WentDown { get; private set; }
    public static bool WentUp { get; private set; }

    /// <summary>Notches the wheel turned in this frame, positive away from the player.</summary>
    public static float Wheel { get; private set; }

    /// <summary>The characters typed in this frame.</summary>
    public static string Typed { get; private set; } = "";

    public static bool IsHeld(Key key) => held.Contains(key);
    public static bool WasPressed(Key key) => wentDown.Contains(key);

    /// <summary>Pressed in this frame, or repeating because it is held: what editing a text goes by.</summary>
    public static bool WasStruck(Key key) => struck.Contains(key);

    public static void FeedMove(Vector2 pointer) => waiting.Enqueue(new(What.Move, At: pointer));
    public static void FeedPress() => waiting.Enqueue(new(What.Press));
    public static void FeedRelease() => waiting.Enqueue(new(What.Release));
    public static void FeedWheel(float notches) => waiting.Enqueue(new(What.Wheel, Amount: notches));
    public static void FeedKey(Key key, bool down) => waiting.Enqueue(new(down ? What.KeyDown : What.KeyUp, Key: key));
    public static void FeedText(string text) => waiting.Enqueue(new(What.Text, Text: text));

    internal static void Advance()
    {
        (WentDown, WentUp, Wheel, Typed) = (false, false, 0, "");
        wentDown.Clear();
        struck.Clear();
        while (waiting.TryPeek(out var next))
        {
            var concernsButton = next.What is What.Press or What.Release or What.Move;
            if (concernsButton && (WentDown || WentUp) || next.What == What.KeyUp && struck.Contains(next.Key))
                return;
            Apply(waiting.Dequeue());
        }
    }

    static void Apply(Happening happening)
    {
        switch (happening.What)
        {
            case What.Move:
                Pointer = happening.At;
                break;
            case What.Press when !IsDown:
                (IsDown, WentDown) = (true, true);
                break;
            case What.Release when IsDown:
                (IsDown, WentUp) = (false, true);
                break;
            case What.Wheel:
                Wheel += happening.Amount;
                break;
            case What.KeyDown:
                struck.Add(happening.Key);
                if (held.Add(happening.Key))
                    wentDown.Add(happening.Key);
                break;
            case What.KeyUp:
                held.Remove(happening.Key);
                break;
            case What.Text:
                Typed += happening.Text;
                break;
        }
    }

    enum What { Move, Press, Release, Wheel, KeyDown, KeyUp, Text }

    readonly record struct Happening(What What, Vector2 At = default, float Amount = 0, Key Key = default, string Text = "");
}
