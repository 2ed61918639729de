namespace Tervik.Engine.Drawing;

/// <summary>Something drawn in a colour that can change: what tweens and animations tint and fade.</summary>
public interface ITinted
{
    Color Color { get; set; }
}
