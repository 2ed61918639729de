namespace Tervik.Town.Landscape;

/// <summary>The ground on which the town stands: the map with its roads, the wild land around it, and the sea.</summary>
public sealed class Land : Component
{
    [Designer] Color warmGrass = Color.Parse("#ACCB56");
    [Designer] Color coolGrass = Color.Parse("#94C255");

    /// <summary>Where the grass grows high, and where it is thin. Open land would look bare from afar without them.</summary>
    [Designer] Color lushGrass = Color.Parse("#76B548");
    [Designer] Color dryGrass = Color.Parse("#C6DE58");

    [Designer] Color woodFloor = Color.Parse("#6E9A4A");
    [Designer] Color road = Color.Parse("#E2C79A");

    /// <summary>Tells one cell from the next.</summary>
    [Designer] Color chequer = Color.Parse("#5F8A3A18");

    /// <summary>What lies over land that nobody can buy, as it does over land that isn't bought yet.</summary>
    [Designer] Color shade = Color.Parse("#1E4B5A30");

    Map map = null!;
    Coast coast = null!;

    protected override void OnWake() => Map.OnGridInitialized += Lay;

    protected override void OnDestroy() => Map.OnGridInitialized -= Lay;

    void Lay(Vector3 center, int width, int depth)
    {
        (map, coast) = (Map.Instance, new(Map.Instance));
        var (patches, trail) = (new Patchwork("Ground"), new Trail(map));
        var turf = new Turf(patches, trail, coast, PaintGrass, PaintRoad);
        for (var z = 0; z < depth; z++)
            for (var x = 0; x < width; x++)
            {
                // Nobody can buy the outermost cells.
                var isBorder = x == 0 || z == 0 || x == width - 1 || z == depth - 1;
                var wash = isBorder ? shade : (x + z) % 2 == 0 ? chequer : Color.Clear;
                turf.Wash = _ => wash;
                LayCell(turf, map[x, z]!.WorldPosition, isBorder || trail.IsNear(x, z) ? 2 : 1);
            }
        turf.Wash = _ => shade;
        new Shore(coast, Transform).Lay([.. FindBorder(coast.Center, width, depth)], turf, patches);
        patches.Show(Transform);
    }

    /// <summary>Lays a cell in as many rows of as many pieces.</summary>
    static void LayCell(Turf turf, Vector3 middle, int rows)
    {
        var (x, z) = (Vector3.UnitX / rows, Vector3.UnitZ / rows);
        var corner = middle - new Vector3(0.5f, 0, 0.5f);
        for (var i = 0; i < rows * rows; i++)
        {
            var start = corner + i % rows * x + i / rows * z;
            turf.Add([start, start + z, start + z + x, start + x]);
        }
    }

    /// <summary>Two points for each cell around the map.</summary>
    static IEnumerable<Vector3> FindBorder(Vector3 middle, int width, int depth)
    {
        var (x, z) = (Vector3.UnitX * width / 2, Vector3.UnitZ * depth / 2);
        foreach (var (from, to, cells) in new[] { (x + z, x - z, depth), (x - z, -x - z, width), (-x - z, z - x, depth), (z - x, x + z, width) })
            for (var i = 0; i < 2 * cells; i++)
                yield return middle + Vector3.Lerp(from, to, i / (2f * cells));
    }

    Color PaintGrass(Vector3 place)
    {
        var broad = Noise.At(place.X / 6, place.Z / 6) * 0.7f + Noise.At(place.X / 2.3f, place.Z / 2.3f + 9) * 0.3f;
        var color = Color.Lerp(coolGrass, warmGrass, Coast.Smooth(0.25f, 0.75f, broad));
        var growth = Noise.At(place.X / 3.4f + 70, place.Z / 3.4f + 15);
        color = Color.Lerp(color, lushGrass, 0.6f * Coast.Smooth(0.55f, 0.66f, growth));
        color = Color.Lerp(color, dryGrass, 0.6f * Coast.Smooth(0.45f, 0.34f, growth));
        var outside = coast.Outside(place);
        return outside <= 0 ? color : Color.Lerp(color, woodFloor, 0.55f * Wilds.Thickness(place) * Coast.Smooth(0, 3, outside));
    }

    Color PaintRoad(Vector3 place) => Color.Lerp(road, Color.White, 0.12f * Noise.At(place.X * 0.9f, place.Z * 0.9f));
}
