namespace Tervik.Engine.UserInput;

/// <summary>The keys that the game knows.</summary>
public enum Key
{
    Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Shift, Control, Alt, Command, A, C, D, E, F, G, Q, R, S, V, W, X, Z, Plus, Minus, F1, F2, F3, F4, F5, F11, F12,
}
