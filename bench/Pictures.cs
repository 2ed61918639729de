using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Camera = Tervik.Engine.Drawing.Camera;
using Color = Raylib_cs.Color;
using Model = Tervik.Engine.Models.Model;

namespace Tervik.Bench;

/// <summary>What a picture of the meadow costs, beside a bare loop that draws the same meshes one by one, without light and shadow.</summary>
static class Pictures
{
    const int Rounds = 20;
    const int Frames = 6;

    public static void Measure(Table table)
    {
        Table.Title("A picture of the meadow, 1280 x 720");
        MeasureGathering(table);
        KeepFreedMemory();
        using var window = new GameWindow(new());
        Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        Assets.Open(ContentFiles.Shipped);
        Assets.Get<SceneTemplate>("town").Load().Finish();
        // Until everybody has appeared and the camera rests.
        for (var i = 0; i < 300; i++)
            Loop.Step(1 / 60f);
        // The bare loop draws no interface.
        foreach (var canvas in Scenes.FindAll<Tervik.Engine.UI.Canvas>())
            canvas.SceneObject.DestroyNow();
        // What is far away is made simpler over some frames.
        for (var i = 0; i < 100; i++)
            RunFrame();
        var (whole, bare) = Best(RunFrame, BareLoop());
        Console.WriteLine($"  {"bare loop",-56}{bare * 1e3,11:0.###} ms");
        Console.WriteLine($"  {"whole frame",-56}{whole * 1e3,11:0.###} ms");
        table.Row("whole frame against bare loop", whole / bare, 1.1, "x");
        table.Row("garbage", Table.Garbage(RunFrame, 20), 0, "B");
        Statics.Reset();

        void RunFrame()
        {
            // The camera saves frames while the player rests.
            Screen.FrameRate = 10_000;
            window.RunFrame();
        }
    }

    /// <summary>
    /// Without a graphics card the driver takes some 20 MB for each picture of the bare loop and frees them again. Whether the C library
    /// then gives them back to the system, to fetch them page by page for the next one, depends on what happens to lie behind them.
    /// </summary>
    static void KeepFreedMemory()
    {
        const int TrimThreshold = -1, MapThreshold = -3;
        if (!OperatingSystem.IsLinux())
            return;
        _ = mallopt(TrimThreshold, int.MaxValue);
        // As "./play" has it.
        _ = mallopt(MapThreshold, 1 << 20);

        [DllImport("libc")]
        static extern int mallopt(int option, int value);
    }

    static void MeasureGathering(Table table)
    {
        var mesh = new MeshData([default, Vector3.UnitX, Vector3.UnitY], new Vector3[3], new Tervik.Engine.Geometry.Color[3], [0, 1, 2]);
        var models = Enumerable.Range(0, 100).Select(i => new Model($"{i}", [new("", null, default, mesh)])).ToList();
        for (var i = 0; i < 1000; i++)
            new SceneObject { Transform = { LocalPosition = new(i % 10, 0, 10 + i / 100) } }.Add<ModelRenderer>().Model = models[i % 100];
        var camera = new SceneObject().Add<Camera>();
        var picture = new Picture();
        table.Row("finding 1,000 models in sight", Table.Seconds(() => picture.Gather(camera), 100) * 1e3, 0.5, "ms");
        Statics.Reset();
    }

    /// <summary>The shortest time of each, taken in turns so that both meet the same machine.</summary>
    static (double, double) Best(Action one, Action other)
    {
        var (best, bestOther) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            best = Math.Min(best, Seconds(one));
            bestOther = Math.Min(bestOther, Seconds(other));
        }
        return (best, bestOther);
    }

    static double Seconds(Action frame)
    {
        frame();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Frames; i++)
            frame();
        return Stopwatch.GetElapsedTime(start).TotalSeconds / Frames;
    }

    static Action BareLoop()
    {
        var camera = Camera.Main!;
        var picture = new Picture();
        picture.Gather(camera);
        var material = Raylib.LoadMaterialDefault();
        var copies = new List<(Mesh Mesh, Matrix4x4 Place)>();
        foreach (var batch in picture.Solids)
        {
            var mesh = Upload(batch.Mesh);
            foreach (var copy in batch.Copies)
                copies.Add((mesh, Place(copy)));
        }
        var view = Matrix4x4.Transpose(camera.View);
        var projection = Matrix4x4.Transpose(camera.Projection * Matrix4x4.CreateScale(1, 1, 2) * Matrix4x4.CreateTranslation(0, 0, -1));
        return () =>
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Color.SkyBlue);
            Rlgl.SetMatrixProjection(projection);
            Rlgl.SetMatrixModelView(view);
            Rlgl.EnableDepthTest();
            foreach (var (mesh, place) in copies)
                Raylib.DrawMesh(mesh, material, place);
            Rlgl.DisableDepthTest();
            Raylib.EndDrawing();
        };
    }

    static Matrix4x4 Place(Instance copy)
    {
        var (x, y, z) = (copy.X, copy.Y, copy.Z);
        return new(x.X, x.Y, x.Z, x.W, y.X, y.Y, y.Z, y.W, z.X, z.Y, z.Z, z.W, 0, 0, 0, 1);
    }

    static Mesh Upload(MeshData data)
    {
        var mesh = new Mesh(data.Positions.Length, data.TriangleCount);
        mesh.AllocVertices();
        mesh.AllocNormals();
        mesh.AllocColors();
        mesh.AllocIndices();
        data.Positions.CopyTo(mesh.VerticesAs<Vector3>());
        data.Normals.CopyTo(mesh.NormalsAs<Vector3>());
        for (var i = 0; i < data.Colors.Length; i++)
            mesh.ColorsAs<uint>()[i] = data.Colors[i].ToBytes();
        for (var i = 0; i < data.Triangles.Length; i++)
            mesh.IndicesAs<ushort>()[i] = (ushort)data.Triangles[data.Triangles.Length - 1 - i];
        Raylib.UploadMesh(ref mesh, false);
        return mesh;
    }
}
