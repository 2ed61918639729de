namespace Tervik.SDK.World;

partial class Map
{
    /// <summary>A rectangle of cells on which the ground is of one kind.</summary>
    public sealed class Region
    {
        /// <summary>The lower corner and the size in cells; y stands for z.</summary>
        [Designer] public Rect Rect { get; set; } = new(2, 2, 5, 5);

        [Designer] public Node.Tag Tags { get; set; }
    }
}
