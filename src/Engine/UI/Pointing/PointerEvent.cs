namespace Tervik.Engine.UI.Pointing;

/// <summary>What the pointer is doing. There is one for the whole run, so read it while you handle it.</summary>
public sealed class PointerEvent
{
    /// <summary>In pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; set; }

    /// <summary>How far it moved since the last frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Where the button went down last.</summary>
    public Vector2 PressPosition { get; set; }

    /// <summary>Whether the last press was the second of a double click whose first one hit something else. Nobody meant what has come there since.</summary>
    public bool IsStray { get; set; }

    /// <summary>Notches of the wheel in this frame, positive away from the player.</summary>
    public float Scroll { get; set; }

    /// <summary>The topmost element under the pointer.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>The object that took the press, until the button goes up or a drag begins.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that takes the drag.</summary>
    public SceneObject? Dragged { get; set; }

    /// <summary>Whether the pressed pointer went far enough for a drag.</summary>
    public bool IsDragging { get; set; }
}
