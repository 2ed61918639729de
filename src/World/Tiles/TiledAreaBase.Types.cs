using System.Globalization;

namespace Tervik.World.Tiles;

public partial class TiledAreaBase
{
    /// <summary>
    /// What a cell shows. Up to 15 it is the sum of the sides on which no cell follows: 1 at x + 1, 2 at y - 1, 4 at x - 1 and 8 at y + 1.
    /// Sums without a name are those of lanes and tips one cell wide.
    /// </summary>
    public enum PatternType
    {
        Center = 0,
        Border0 = 1,
        Border90 = 2,
        Border180 = 4,
        Border270 = 8,
        Corner0 = 3,
        Corner90 = 6,
        Corner180 = 12,
        Corner270 = 9,
        Empty = 15,
        InvCorner0 = 16,
        InvCorner90 = 17,
        InvCorner180 = 18,
        InvCorner270 = 19,
        Background = 20,
    }

    /// <summary>What becomes of neighbours that show the same.</summary>
    public enum OptimizationType
    {
        /// <summary>Each stays for itself.</summary>
        Tiled,

        /// <summary>One pattern is stretched over all of them.</summary>
        OptimizedSimple,

        /// <summary>One pattern covers them, and its texture repeats.</summary>
        OptimizedRepeat,

        /// <summary>Those along an edge are joined and cut anew into equal tiles.</summary>
        OptimizedTiled,
    }

    /// <summary>Something that knows its place in the grid of the map: x + y * width.</summary>
    public interface ITile
    {
        int NodeInGridIndex { get; }
    }

    /// <summary>A part of the texture and how it lies on a cell. Corners go along x first, then along z.</summary>
    public sealed class Pattern
    {
        public Pattern() { }

        public Pattern(Pattern source) =>
            (UVs, Vertex, Ratio, Tiling) = ([.. source.UVs], [.. source.Vertex], source.Ratio, source.Tiling);

        public Pattern(Sprite sprite) : this(sprite.UVs()) { }

        public Pattern(Rect uv)
        {
            var (min, max) = (uv.Min, uv.Max);
            UVs = [min, new(max.X, min.Y), new(min.X, max.Y), max];
            Vertex = [new(-0.5f, 0, -0.5f), new(0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f)];
            Ratio = uv.Width / uv.Height;
        }

        [Designer] public Vector2[] UVs { get; set; } = [];
        [Designer] public Vector3[] Vertex { get; set; } = [];

        /// <summary>Width by height of its part of the texture.</summary>
        [Designer] public float Ratio { get; set; } = 1;

        /// <summary>How many fit on a cell where edges are cut into equal tiles.</summary>
        [Designer] public float Tiling { get; set; } = 1;

        public bool IsInitialized => UVs.Length > 0;

        /// <summary>Designers write the corner and size of its part of the texture, and perhaps how many degrees it is turned: "0 0.5 0.5 0.5 90".</summary>
        public static Pattern Parse(string text)
        {
            var numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToList();
            return numbers.Count is 4 or 5
                ? new Pattern(new Rect(numbers[0], numbers[1], numbers[2], numbers[3])).Rotate(numbers.ElementAtOrDefault(4))
                : throw new FormatException($"\"{text}\" is no pattern; expected \"x y width height\" and perhaps an angle.");
        }

        /// <summary>Lets the picture lie another way round.</summary>
        public Pattern Rotate(float angle)
        {
            var turn = Angles.ToRotation(new(0, angle, 0));
            for (var i = 0; i < Vertex.Length; i++)
                Vertex[i] = Vector3.Transform(Vertex[i], turn);
            return this;
        }
    }

    /// <summary>A layer of a cell. It may stand for its neighbours towards lower x and y too, which are empty then.</summary>
    protected record struct GridElement(PatternType Pattern, int XScale, int YScale)
    {
        public static readonly GridElement Empty = new(PatternType.Empty, 1, 1);
    }
}
