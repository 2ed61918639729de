using Raylib_cs;
using Tervik.Engine.Models;

namespace Tervik.Engine.Painting;

/// <summary>Draws the models of a picture in the light of the sun.</summary>
sealed class WorldPainter : IDisposable
{
    /// <summary>From the shadow map's corners at 0 and 1 to the graphics card's at -1 and 1.</summary>
    static readonly Matrix4x4 toCard = Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-1, -1, -1);

    readonly Dictionary<MeshData, MeshBuffer> meshes = new(ReferenceEqualityComparer.Instance);
    readonly Shader sunlit = new("model.vert", "model.frag");
    readonly Shader shadow = new("model.vert", "shadow.frag");
    readonly ShadowMap shadows = new(2048);

    public void Paint(Picture picture, Camera camera, Matrix4x4 view)
    {
        foreach (var batch in picture.Solids)
            if (batch.Count > 0)
                Find(batch.Mesh).Place(batch.Copies);

        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
        var sunView = SunView.Fit(camera, Daylight.Now.Direction, shadows.Resolution);
        shadows.Begin();
        DrawSolids(picture, shadow, sunView * toCard);
        ShadowMap.End();
        Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);

        sunlit.Use();
        sunlit.Set("sunView", sunView);
        sunlit.Set("shadows", 1, shadows.Depths);
        DrawSolids(picture, sunlit, view);
        DrawGhosts(picture);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthTest();
    }

    public void Dispose()
    {
        foreach (var mesh in meshes.Values)
            mesh.Dispose();
        sunlit.Dispose();
        shadow.Dispose();
        shadows.Dispose();
    }

    void DrawSolids(Picture picture, Shader shader, Matrix4x4 view)
    {
        var light = Daylight.Now;
        shader.Use();
        shader.Set("view", view);
        shader.Set("sunlight", light.Direction);
        shader.Set("sun", light.Sun);
        shader.Set("sky", light.Sky);
        shader.Set("ground", light.Ground);
        shader.Set("weather", new Vector3((float)(Time.Now % 3600), light.Wind, light.Clouds));
        foreach (var batch in picture.Solids)
            if (batch.Count > 0)
                meshes[batch.Mesh].Draw();
    }

    /// <summary>With the shader and the view of the solids.</summary>
    void DrawGhosts(Picture picture)
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        foreach (var ghost in picture.Ghosts)
        {
            var mesh = Find(ghost.Mesh);
            mesh.Place([ghost.Copy]);
            mesh.Draw();
        }
    }

    MeshBuffer Find(MeshData mesh) => meshes.TryGetValue(mesh, out var buffer) ? buffer : meshes[mesh] = new(mesh);
}
