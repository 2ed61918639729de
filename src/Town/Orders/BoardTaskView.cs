/*
 * Keeps no state of its own: setting Ready only swaps the sprite of the note.
 */
namespace Tervik.Town.Orders;

/// <summary>A note on the board.</summary>
public sealed class BoardTaskView : Component
{
    [Designer] SpriteRenderer list = null!;
    [Designer] Sprite? empty;
    [Designer] Sprite? ready;

    public bool Ready { set => list.Sprite = value ? ready : empty; }
}
