namespace Tervik.Engine.UI;

/// <summary>Draws a line around the letters of the text beside it.</summary>
public sealed class Outline : TextEffect
{
    [Designer] public float Width { get => width; set => Set(ref width, value); }

    float width = 1.5f;
}
