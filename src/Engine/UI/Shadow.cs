namespace Tervik.Engine.UI;

/// <summary>Repeats the letters of the text beside it, and their outline, a little aside in another colour.</summary>
public sealed class Shadow : TextEffect
{
    [Designer] public Vector2 Offset { get => offset; set => Set(ref offset, value); }

    Vector2 offset = new(0, -1);
}
