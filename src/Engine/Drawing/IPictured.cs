namespace Tervik.Engine.Drawing;

/// <summary>Something that shows a picture that can be exchanged.</summary>
public interface IPictured
{
    Sprite? Sprite { get; set; }
}
