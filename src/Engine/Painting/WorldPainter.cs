using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Draws the models of a picture in the light of the sun.</summary>
sealed class WorldPainter : IDisposable
{
    /// <summary>Shadows are drawn again when they lie this far, in units, from where they should: less than a pixel or two.</summary>
    const float Tolerance = 0.025f;

    /// <summary>From the shadow map's corners at 0 and 1 to the graphics card's at -1 and 1.</summary>
    static readonly Matrix4x4 toCard = Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-1, -1, -1);

    readonly MeshStore solids = new();
    readonly MeshStore ghosts = new();
    readonly Shader sunlit = new("model.vert", "model.frag");
    readonly Shader shadow = new("model.vert", "shadow.frag");
    readonly ShadowMap shadows = new(1536);
    Matrix4x4 sunView;
    float drift;

    public void Paint(Picture picture, Camera camera, Matrix4x4 view)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
        PlaceSolids(picture);
        RefreshShadows(picture, SunView.Fit(camera, Daylight.Now.Direction));

        Use(sunlit, view);
        sunlit.Set("sunView", sunView);
        sunlit.Set("lift", Lift);
        sunlit.Set("shadows", 1, shadows.Depths);
        foreach (var batch in picture.Solids)
            solids[batch.Mesh].Draw();

        Rlgl.EnableColorBlend();
        DrawGhosts(picture);
        Rlgl.DisableDepthTest();
    }

    public void Dispose()
    {
        solids.Dispose();
        ghosts.Dispose();
        sunlit.Dispose();
        shadow.Dispose();
        shadows.Dispose();
    }

    /// <summary>How far off its surface a point looks for shadows, so that nothing shades itself: more than the texels around it span.</summary>
    float Lift => MathF.Max(0.03f, 4f / (shadows.Resolution * new Vector3(sunView.M11, sunView.M21, sunView.M31).Length()));

    void PlaceSolids(Picture picture)
    {
        var moved = 0f;
        foreach (var batch in picture.Solids)
            moved = MathF.Max(moved, solids[batch.Mesh].Place(batch.Copies));
        drift += moved + 2 * Daylight.Now.Wind * Time.Delta;
        solids.Follow(picture);
    }

    void RefreshShadows(Picture picture, Matrix4x4 newView)
    {
        if (drift < Tolerance && newView == sunView)
            return;
        (drift, sunView) = (0, newView);
        shadows.Begin();
        Use(shadow, sunView * toCard);
        foreach (var batch in picture.Solids)
            solids[batch.Mesh].Draw();
        ShadowMap.End();
        Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);
    }

    void DrawGhosts(Picture picture)
    {
        if (picture.Ghosts.Count == 0)
            ghosts.Dispose();
        foreach (var ghost in picture.Ghosts)
        {
            ghosts[ghost.Mesh].Place([ghost.Copy]);
            ghosts[ghost.Mesh].Draw();
        }
    }

    static void Use(Shader shader, Matrix4x4 view)
    {
        var light = Daylight.Now;
        shader.Use();
        shader.Set("view", view);
        shader.Set("sunlight", light.Direction);
        shader.Set("sun", light.Sun);
        shader.Set("sky", light.Sky);
        shader.Set("ground", light.Ground);
        shader.Set("weather", new Vector3((float)(Time.Now % 3600), light.Wind, light.Clouds));
    }
}
