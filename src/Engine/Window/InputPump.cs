using Raylib_cs;

namespace Tervik.Engine.Window;

/// <summary>Carries size, pointer and keys from the native window to the game.</summary>
sealed class InputPump
{
    static readonly (KeyboardKey Native, Key Key)[] keys = [.. NativeKeys()];

    readonly bool[] held = new bool[keys.Length];
    Vector2 pointer = new(-1);
    bool isDown;

    /// <summary>On macOS the system counts the pointer and the window in points, elsewhere in pixels.</summary>
    static float PointerScale => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;

    public void Measure()
    {
        Raylib.SetMouseScale(1, 1);
        Screen.SetSize(new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()), Raylib.GetWindowScaleDPI().X);
    }

    /// <summary>Asks the system what has happened.</summary>
    public static void Poll()
    {
        MouseQueue.Look();
        Raylib.PollInputEvents();
    }

    public void Pump()
    {
        isDown = MouseQueue.Feed() ?? isDown;
        var place = Raylib.GetMousePosition() * PointerScale;
        place.Y = Screen.Size.Y - place.Y;
        if (place != pointer)
            Input.FeedMove(pointer = place);
        if (Raylib.IsMouseButtonDown(MouseButton.Left) != isDown)
            FeedButton();
        if (!MouseQueue.IsKnown && Raylib.GetMouseWheelMove() is var wheel and not 0)
            Input.FeedWheel(wheel);
        for (var pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
            PressKey((KeyboardKey)pressed);
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            Input.FeedText(char.ConvertFromUtf32(letter));
        for (var i = 0; i < keys.Length; i++)
            PumpKey(i);
    }

    /// <summary>Also a key that has been let go since, which its state would keep quiet.</summary>
    void PressKey(KeyboardKey native)
    {
        var index = Array.FindIndex(keys, key => key.Native == native);
        if (index < 0)
            return;
        if (held[index])
            Input.FeedKey(keys[index].Key, false);
        Input.FeedKey(keys[index].Key, true);
        held[index] = true;
    }

    /// <summary>A key let go while the window was minimised raises no event any more, so it is told by its state.</summary>
    void PumpKey(int index)
    {
        var (native, key) = keys[index];
        if (Raylib.IsKeyPressedRepeat(native))
            Input.FeedKey(key, true);
        else if (held[index] && Raylib.IsKeyUp(native))
            Input.FeedKey(key, held[index] = false);
    }

    void FeedButton()
    {
        isDown = !isDown;
        if (isDown)
            Input.FeedPress();
        else
            Input.FeedRelease();
    }

    static IEnumerable<(KeyboardKey, Key)> NativeKeys()
    {
        foreach (var key in Enum.GetValues<Key>())
            foreach (var name in Names(key))
                yield return (Enum.Parse<KeyboardKey>(name), key);
    }

    static string[] Names(Key key) => key switch
    {
        Key.Enter => ["Enter", "KpEnter"],
        Key.Shift => ["LeftShift", "RightShift"],
        Key.Control => ["LeftControl", "RightControl"],
        Key.Alt => ["LeftAlt", "RightAlt"],
        Key.Command => ["LeftSuper", "RightSuper"],
        Key.Plus => ["Equal", "KpAdd"],
        Key.Minus => ["Minus", "KpSubtract"],
        _ => [key.ToString()],
    };
}
