namespace Tervik.Town.Finds;

/// <summary>A kind of thing that a group spawns.</summary>
public sealed class ClickerObjectInfo
{
    public enum Mode { Item, Object }

    [Designer] public Mode ObjectMode { get; private set; } = Mode.Object;
    [Designer] public string Postfix { get; private set; } = "";
    [Designer] public ClickerObject? Object { get; private set; }
    [Designer] public Sprite? Icon { get; private set; }
}
