/*
 * Compares two answers to the question of what is at a point of the screen. Build fills the town,
 * then for three camera positions Draw rasterises the visible models into a coarse grid that holds
 * the nearest map object per point, and the test sends a tap ray through the same points. A few
 * misses are allowed, up to half a percent of the points compared.
 */
namespace Tervik.Town.Tests.Scenery;

/// <summary>Draws a grown town like a graphics card does, and asks at each pixel whether a tap finds what is seen there.</summary>
public class SeenIsFoundTests : TownRun
{
    /// <summary>One point is looked at for so many pixels along x and y.</summary>
    const int Step = 12;

    /// <summary>
    /// Size of the grid, not of the screen; point i lies in column i % width and row i / width.
    /// </summary>
    readonly int width = (int)Screen.Size.X / Step, height = (int)Screen.Size.Y / Step;

    [Fact]
    public void A_tap_finds_the_thing_that_is_seen_there()
    {
        Enter();
        Build();
        var (drawn, missed) = (0, new Dictionary<string, int>());
        foreach (var place in new Vector3[] { new(2, 0, 0), new(-12, 0, -10), new(12, 0, 10) })
        {
            GameCamera.Instance.ShowInstant(place, false);
            Play(0.5);
            var seen = Draw();
            for (var i = 0; i < seen.Length; i++)
                if (seen[i] is { IsClickable: true } thing)
                {
                    // Turns the index back into a pixel: with i = width + 3 it is column 3, row 1,
                    // thus pixel (36, 12).
                    var found = Map.Instance.GetScreenPointObject(Camera.Main!.ScreenRay(new Vector2(i % width, i / width) * Step), 0);
                    if (found != null && found.GetInChildren<ModelRenderer>() == null)
                        // A bubble floats before it.
                        continue;
                    drawn++;
                    // A tap that finds nothing counts as a miss too, since null isn't true.
                    if (found?.Transform.IsUnder(thing.Transform) != true)
                        missed[thing.SceneObject.Name] = missed.GetValueOrDefault(thing.SceneObject.Name) + 1;
                }
        }
        // 5 misses among 1000 points are 0.5 % and just pass. If no point were compared, 0 / 0
        // would give NaN, which fails the comparison, so an empty picture can't pass.
        var share = 100f * missed.Values.Sum() / drawn;
        Assert.True(share <= 0.5f, $"{share:0.00} % of {drawn} points find something else than {string.Join(", ", missed.OrderByDescending(name => name.Value))}.");
    }

    /// <summary>Opens all land and lets everything stand there that the shop sells, as long as there is room.</summary>
    void Build()
    {
        foreach (var area in AreaManager.Instance.Areas)
            area.Unlocked = true;
        Play(0.5);
        // Several rounds with random places fill the town more densely. Dynamic objects are left
        // out, as they would not keep their place.
        for (var round = 0; round < 4; round++)
            foreach (var data in EntityDatabase.Instance.Where(data => data.GetData<ComponentShopData>() is { ShopPacks.Length: > 0 } && data.GetSettings<ComponentMapObjectSettings>() is { IsDynamic: false }))
            {
                var place = new Vector3(Chance.Range(-20, 20), 0, Chance.Range(-20, 20));
                if (EntityBase.Create(data, place) is not { } built)
                    continue;
                // The MapObject belongs to the view, so the view has to exist before a free space
                // can be sought.
                built.ViewObjectCreate();
                var thing = built.GetViewComponent<MapObject>()!;
                if (Map.FindFreeSpace(thing, place, out var free, 8))
                    (built.ViewObjectPosition, _) = (free, thing);
                else
                    built.Destroy(isClearing: false, removeViewObject: true);
                thing.ApplyToMap();
            }
        Play(3);
    }

    /// <summary>What is nearest to the eye at each point; null for bare ground, people and whatever else doesn't stand on the map.</summary>
    MapObject?[] Draw()
    {
        var (seen, depths) = (new MapObject?[width * height], new float[width * height]);
        // Anything drawn is nearer than infinity, so the first triangle at a point is accepted.
        Array.Fill(depths, float.PositiveInfinity);
        foreach (var look in Scenes.FindAll<ModelRenderer>())
        {
            // Models without a MapObject are drawn as well, with null, so that they hide what
            // stands behind them and no tap is tried there.
            var thing = look.GetInParents<MapObject>();
            var places = new Dictionary<ModelPart, Transform>();
            foreach (var part in look.Model?.Parts ?? [])
            {
                // Looks up the parent's transform, so a parent has to come before its children in
                // Parts. The place is noted for hidden parts too, because their children need it.
                places[part] = part.Parent == null ? look.Transform : places[part.Parent].FindChild(part.Name)!;
                if (places[part].SceneObject.IsActive)
                    Fill(part.Mesh, places[part].World, thing);
            }
        }
        return seen;

        void Fill(MeshData mesh, Matrix4x4 world, MapObject? thing)
        {
            // X and Y are brought to grid units while Z stays as the depth.
            var corners = Array.ConvertAll(mesh.Positions, point => Camera.Main!.WorldToScreen(Vector3.Transform(point, world)) / new Vector3(Step, Step, 1));
            for (var i = 0; i < mesh.Triangles.Length; i += 3)
                FillTriangle(corners[mesh.Triangles[i]], corners[mesh.Triangles[i + 1]], corners[mesh.Triangles[i + 2]], thing);
        }

        void FillTriangle(Vector3 a, Vector3 b, Vector3 c, MapObject? thing)
        {
            // Twice the signed area. Zero means the triangle is seen edge-on, covers nothing and
            // would cause a division by zero below.
            var area = Cross(b - a, c - a);
            if (area == 0)
                return;
            var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            // Only grid points inside the bounding box and the screen are visited: from 2.3 to 5.8
            // these are 3, 4 and 5.
            for (var y = Math.Max(0, (int)MathF.Ceiling(low.Y)); y <= Math.Min(height - 1, high.Y); y++)
                for (var x = Math.Max(0, (int)MathF.Ceiling(low.X)); x <= Math.Min(width - 1, high.X); x++)
                {
                    var point = new Vector3(x, y, 0);
                    // The weights of corners b and c at this point. Dividing by the signed area
                    // cancels the sign, so triangles of either winding are filled.
                    var (ofB, ofC) = (Cross(point - a, c - a) / area, Cross(b - a, point - a) / area);
                    // With depths 4, 6 and 8 and weights 0.5 and 0.25 this is 4 + 1 + 1 = 6.
                    var depth = a.Z + ofB * (b.Z - a.Z) + ofC * (c.Z - a.Z);
                    // Outside the triangle a weight is negative or both exceed 1 together. At
                    // equal depth the earlier triangle stays.
                    if (ofB < 0 || ofC < 0 || ofB + ofC > 1 || depth >= depths[x + y * width])
                        continue;
                    (seen[x + y * width], depths[x + y * width]) = (thing, depth);
                }
        }

        // Only the Z part of the cross product, as the depth must not enter into the area.
        static float Cross(Vector3 a, Vector3 b) => a.X * b.Y - a.Y * b.X;
    }
}
