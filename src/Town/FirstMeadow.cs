/*
 * Builds a fixed little farm in code. Build loads the models first, since Put looks them up, then
 * sets up the camera with its borders, lays the ground and places buildings, fields, fences and
 * animals. Wood finishes with a ring of trees around them.
 */
using Tervik.Engine.Models;
using Tervik.SDK.Cameras;

namespace Tervik.Town;

/// <summary>A small farm to look at until the first scene comes from content.</summary>
public static class FirstMeadow
{
    const int Half = 14;

    static ModelLibrary models = null!;

    public static void Build()
    {
        models = ModelLibrary.Load(Path.Combine(FindContent(), "models"), []);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.LocalAngles = new(30, 225, 0);
        // Steps back 40 units against the view direction, so the camera looks at (1, 0, 0).
        // Forward depends on the angles, which must therefore be set before.
        camera.Transform.Position = new Vector3(1, 0, 0) - camera.Transform.Forward * 40;
        var hand = camera.SceneObject.Add<GameCamera>();
        (hand.mapBorders, hand.borderMod) = (new SceneObject("Borders").Add<BoxCollider>(), new(4, 9));
        // 28 by 28, the same extent as the ground, which runs from -14 to 14.
        hand.mapBorders.Size = new(2 * Half, 1, 2 * Half);

        Ground();
        Put("barn", -2.4f, -6);
        Put("cottage", -2.2f, -2);
        Put("blue-house", -2.4f, 5);
        Put("silo", -2, 8);
        Field(4, -2.5f, "wheat-4");
        Field(4, -6, "carrot-3");
        Field(4, 5, "wheat-4");
        for (var i = 0; i < 8; i++)
            Put("fence", 6.1f, -8 + i, 90);
        Put("cow", 7.5f, 4.4f, 90);
        Put("cow", 8.3f, 6.2f, 200);
        Put("cow", 7.1f, 7.6f, 60);
        Put("tree", -1, -4, 0, 1.2f);
        Put("tree", -4, 3.6f, 0, 1.5f);
        Put("tree", -0.4f, -0.2f);
        Wood();
    }

    static void Ground()
    {
        var (positions, colors, triangles) = (new List<Vector3>(), new List<Color>(), new List<int>());
        for (var x = -Half; x < Half; x++)
            for (var z = -Half; z < Half; z++)
            {
                // Each tile has four vertices of its own, so its colour does not blend into its
                // neighbours. The first tile uses vertices 0 to 3 in triangles 0, 1, 2 and 0, 2,
                // 3; the next begins at 4.
                var first = positions.Count;
                positions.AddRange([new(x, 0, z), new(x, 0, z + 1), new(x + 1, 0, z + 1), new(x + 1, 0, z)]);
                triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
                var isRoad = x == 1 || z == 2;
                // The lowest bit gives a chequered pattern and works below zero too: x = -2 and z
                // = -1 sum to -3, whose lowest bit is 1, so the tile is odd.
                var isEven = (x + z & 1) == 0;
                colors.AddRange(Enumerable.Repeat(Color.Parse(isRoad ? isEven ? "#E2C79A" : "#DDC193" : isEven ? "#9CCB5A" : "#95C553"), 4));
            }
        var mesh = new MeshData([.. positions], [.. positions.Select(_ => Vector3.UnitY)], [.. colors], [.. triangles]);
        new SceneObject("Ground").Add<ModelRenderer>().Model = new("ground", [new("", null, Vector3.Zero, mesh)]);
    }

    static void Field(float x, float z, string crop)
    {
        Put("field", x, z);
        // Raised by 0.17 above the field it stands on.
        Put(crop, x, z, 0, 1, 0.17f);
    }

    static void Wood()
    {
        // The fixed seed gives the same wood on each start; adding or moving a draw changes the
        // trees that follow.
        var random = new Random(3);
        for (var i = 0; i < 46; i++)
        {
            // Distances run from 10 to just under 13.6, which keeps the trunks on the ground.
            var (angle, distance) = (random.NextSingle() * MathF.Tau, 10 + random.NextSingle() * 3.6f);
            var (x, z) = (MathF.Cos(angle) * distance, MathF.Sin(angle) * distance);
            // The road tiles run from x = 1 to 2 and z = 2 to 3, so a tree stays more than half a
            // unit off their edges. A rejected place is not drawn again, so fewer than 46 trees
            // may stand.
            if (MathF.Abs(x - 1.5f) > 1 && MathF.Abs(z - 2.5f) > 1)
                Put(i % 3 == 0 ? "tree" : "pine", x, z, i * 70, 1 + random.NextSingle() * 0.5f);
        }
    }

    static void Put(string model, float x, float z, float turn = 0, float scale = 1, float height = 0)
    {
        // A model missing from the library is left out without an error.
        if (!models.Contains(model))
            return;
        var place = new SceneObject(model).Transform;
        (place.LocalPosition, place.LocalAngles, place.LocalScale) = (new(x, height, z), new(0, turn, 0), new(scale));
        place.SceneObject.Add<ModelRenderer>().Model = models[model];
    }

    static string FindContent()
    {
        var folder = AppContext.BaseDirectory;
        // Climbs from the program's folder until content/models is found. Above the root
        // GetDirectoryName gives null, which ends the search with the exception.
        while (!Directory.Exists(Path.Combine(folder, "content", "models")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("content/models");
        return Path.Combine(folder, "content");
    }
}
