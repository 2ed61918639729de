namespace Tervik.Engine.Drawing;

/// <summary>Shows by itself what is below it, which is then not seen in the world.</summary>
interface IShowcase
{
    List<Renderer> Exhibits { get; }
}
