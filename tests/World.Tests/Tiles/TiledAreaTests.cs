/*
 * Checks how an area of cells is covered with tiles for its centre, edges and corners. Carpet
 * stands in the middle: Lay turns rows of text into a grid and cells, the base class computes a
 * mesh from them, and MeshCalculated keeps that mesh. Carpet gives each pattern a texture place of
 * its own, so Quads can read from the mesh which pattern lies where. The tests compare that list,
 * count covered cells, or watch the renderers while a new mesh fades in.
 */
using static Tervik.World.Tiles.TiledAreaBase;

namespace Tervik.World.Tests.Tiles;

public class TiledAreaTests : FreshRun
{
    readonly Carpet carpet;

    public TiledAreaTests() => carpet = new SceneObject("carpet").Add<Carpet>();

    [Fact]
    public void A_block_has_a_centre_four_edges_and_four_corners()
    {
        carpet.Lay("###", "###", "###");
        Assert.Equal(
            ["Border0 2,1 1x1", "Border180 0,1 1x1", "Border270 1,2 1x1", "Border90 1,0 1x1", "Center 1,1 1x1",
             "Corner0 2,0 1x1", "Corner180 0,2 1x1", "Corner270 2,2 1x1", "Corner90 0,0 1x1"],
            carpet.Tiles);
    }

    [Fact]
    public void Equal_neighbours_become_one_tile()
    {
        carpet.Lay(Enumerable.Repeat("##########", 10));
        // The corners take one cell at each end, which leaves 8 by 8 for the centre and 8 for each
        // edge: one centre, four edges and four corners make nine tiles.
        Assert.Contains("Center 1,1 8x8", carpet.Tiles);
        Assert.Contains("Border180 0,1 1x8", carpet.Tiles);
        Assert.Contains("Border270 1,9 8x1", carpet.Tiles);
        Assert.Equal(9, carpet.Tiles.Count);
    }

    [Theory]
    [InlineData("#")]
    [InlineData("##########", "##..######", "######..##", "####..####", "##########")]
    [InlineData(".##.", "####", "####", ".##.")]
    public void Land_of_any_shape_is_covered_once_everywhere(params string[] rows)
    {
        foreach (var optimization in Enum.GetValues<OptimizationType>())
            foreach (var background in new[] { false, true })
                foreach (var outside in new[] { false, true })
                {
                    (carpet.OptimizeCenter, carpet.OptimizeSides) = (optimization, optimization);
                    (carpet.BackgroundAsSubmesh, carpet.EmptyOutsideBorders) = (background, outside);
                    // The options are set before this, since laying the cells is what builds the
                    // mesh.
                    carpet.Lay(rows);
                    var cells = rows.Sum(row => row.Count(sign => sign == '#'));
                    // A cell all alone has no pattern.
                    Assert.Equal(cells == 1 ? 0 : cells, carpet.CoveredOnce(isBackground: false));
                    Assert.Equal(background ? cells : 0, carpet.CoveredOnce(isBackground: true));
                }
    }

    [Theory]
    [InlineData(1, 5)]
    [InlineData(0.5f, 2)]
    [InlineData(0.01f, 1)]
    public void A_long_edge_is_cut_into_equal_tiles(float tiling, int count)
    {
        carpet.OptimizeSides = OptimizationType.OptimizedTiled;
        carpet.SetTiling(tiling);
        carpet.Lay("#######", "#######", "#######");
        // An edge of seven cells is five long without its corners. A tiling of 1 gives 5 tiles,
        // 0.5 gives 2 from 2.5, and 0.01 still gives one.
        Assert.Equal(count, carpet.Tiles.Count(tile => tile.StartsWith("Border90", StringComparison.Ordinal)));
    }

    [Fact]
    public void Only_the_last_of_two_wishes_is_built_and_fades_in_over_the_old_one()
    {
        carpet.DoAnimate = true;
        carpet.Lay("##");
        carpet.Lay(soft: true, "###");
        carpet.Lay(soft: true, "####");
        Frames(15, 0.01f);
        // The first call was built at once; of the two soft ones only the last was, which makes
        // two. While old and new are both shown, their opacities add up to one.
        Assert.Equal(2, carpet.Built);
        var shown = carpet.SceneObject.GetAllInChildren<MeshRenderer>();
        Assert.Equal(2, shown.Count);
        Assert.Equal(1, shown.Sum(renderer => renderer.Color.A), 0.01f);
        Frames(10);
        Assert.Equal(Color.White, Assert.Single(carpet.SceneObject.GetAllInChildren<MeshRenderer>()).Color);
    }

    /// <summary>Tells by the place of its texture which pattern lies where.</summary>
    sealed class Carpet : TiledAreaBase
    {
        FlatMesh mesh = new();

        public int Built { get; private set; }

        /// <summary>
        /// Sorted by character codes, so that the tests don't depend on the order of tiles in the
        /// mesh.
        /// </summary>
        public List<string> Tiles => [.. Quads.Select(quad => $"{quad.Type} {quad.Min.X},{quad.Min.Z} {quad.Size.X}x{quad.Size.Z}").Order(StringComparer.Ordinal)];

        public void SetTiling(float tiling)
        {
            foreach (var pattern in patterns)
                pattern?.Tiling = tiling;
        }

        public void Lay(IEnumerable<string> rows) => Lay([.. rows]);

        public void Lay(params string[] rows) => Lay(soft: false, rows);

        public void Lay(bool soft, params string[] rows)
        {
            var width = rows[0].Length;
            UpdateGrid(new(0.5f * (width + 1), 0, 0.5f * (rows.Length + 1)), width, rows.Length);
            // Joining the rows makes the index of a sign its row times the width plus its column,
            // so the rows must be equally long.
            var cells = string.Concat(rows).Index().Where(cell => cell.Item == '#').Select(cell => new Cell(cell.Index)).ToList();
            if (soft)
                ApplySoft(cells);
            else
                Apply(cells);
        }

        /// <summary>How many cells are covered; fails when one is twice.</summary>
        public int CoveredOnce(bool isBackground)
        {
            var covered = new HashSet<(int, int)>();
            foreach (var (type, min, size) in Quads)
                if (type == PatternType.Background == isBackground)
                    for (var x = 0; x < size.X; x++)
                        for (var z = 0; z < size.Z; z++)
                            Assert.True(covered.Add(((int)min.X + x, (int)min.Z + z)));
            return covered.Count;
        }

        protected override void OnWake()
        {
            base.OnWake();
            // Each pattern sits 100 further along the texture's y, so type 3 begins at 300. Type
            // 15 has no pattern, which is why SetTiling has to expect null.
            patterns = [.. Enumerable.Range(0, 21).Select(type => type == 15 ? null : new Pattern(new Rect(0, 100 * type, 1, 1)))];
        }

        protected override void MeshCalculated(FlatMesh _mesh) => (mesh, Built) = (_mesh, Built + 1);

        /// <summary>
        /// Four corners in a row make one tile. The lowest texture y divided by 100 gives the type:
        /// 300 to 399 is type 3, and anything from 2000 on counts as 20. The size is the first
        /// corner minus the last, so it is positive only if the mesh lists the far corner first.
        /// </summary>
        IEnumerable<(PatternType Type, Vector3 Min, Vector3 Size)> Quads =>
            mesh.Positions.Zip(mesh.UVs).Chunk(4).Select(corners => (
                (PatternType)Math.Min(20, (int)corners.Min(corner => corner.Second.Y) / 100),
                corners.Aggregate(corners[0].First, (min, corner) => Vector3.Min(min, corner.First)),
                corners[0].First - corners[3].First));
    }

    readonly record struct Cell(int NodeInGridIndex) : ITile;
}
