namespace Tervik.Engine.UI;

/// <summary>A corner of an interface element's mesh, in the element's own units.</summary>
public record struct UIVertex(Vector3 Position, Color Color, Vector2 UV)
{
    public Vector3 Position = Position;
    public Color Color = Color;
    public Vector2 UV = UV;

    public UIVertex(Vector2 position, Color color, Vector2 uv) : this(new Vector3(position, 0), color, uv) { }
}
