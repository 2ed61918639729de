using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Draws the models of a picture in the light of the sun.</summary>
sealed class WorldPainter(TextureStore textures) : IDisposable
{
    /// <summary>Of OpenGL: the colour drawn is multiplied with the one that is there.</summary>
    const int DestinationColor = 0x0306, Sum = 0x8006;

    /// <summary>From the shadow map's corners at 0 and 1 to the graphics card's at -1 and 1.</summary>
    static readonly Matrix4x4 toCard = Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-1, -1, -1);

    /// <summary>A shadow map's view in which everything lies before whatever could shade it.</summary>
    static readonly Matrix4x4 allLit = Matrix4x4.CreateScale(0) * Matrix4x4.CreateTranslation(0, 0, -1);

    readonly CardStore<MeshData, MeshBuffer> solids = new(mesh => new(mesh));
    readonly CardStore<MeshData, MeshBuffer> singles = new(mesh => new(mesh));
    readonly CardStore<MeshData, MeshBuffer> casters = new(mesh => new(mesh));
    readonly CardStore<FlatMesh, PatternBuffer> patterns = new(_ => new());
    readonly Shader sunlit = new("model.vert", "model.frag");
    readonly Shader ground = new("model.vert", "ground.frag");
    readonly Shader sea = new("model.vert", "sea.frag");
    readonly Shader pattern = new("pattern.vert", "pattern.frag");
    readonly Shader shade = new("pattern.vert", "shade.frag");
    readonly Shader shadow = new("model.vert", "shadow.frag");
    readonly ShadowMap shadows = new(1536);
    Matrix4x4 sunView;
    long shadowFrame;
    float shadowTime;

    public void Paint(Picture picture, Camera camera, Matrix4x4 view)
    {
        BeginSolids();
        foreach (var batch in picture.Solids)
            solids[batch.Mesh].Place(batch.Copies);
        RefreshShadows(picture, SunView.Fit(camera, Daylight.Now.Direction));

        // The ground comes last: much of it is hidden, and what is hidden costs little.
        Use(sunlit, view);
        sunlit.Set("lift", Lift);
        sunlit.Set("shadows", 1, shadows.Depths);
        DrawSolids(picture, isGround: false);
        Use(ground, view);
        ground.Set("lift", 0);
        ground.Set("shadows", 1, shadows.Ground);
        DrawSolids(picture, isGround: true);
        DrawSea(picture, view);

        Rlgl.EnableColorBlend();
        DrawPatterns(picture, view);
        DrawGhosts(picture, view);
        Rlgl.DisableDepthTest();
    }

    /// <summary>Draws a picture that has no ground, no shadows and no weather.</summary>
    public void PaintAlone(Picture picture, Matrix4x4 view, Vector3 sunlight)
    {
        BeginSolids();
        Use(sunlit, view, allLit, sunlight, clouds: 0);
        sunlit.Set("lift", 0);
        sunlit.Set("shadows", 1, shadows.Depths);
        foreach (var batch in picture.Solids)
        {
            singles[batch.Mesh].Place(batch.Copies);
            singles[batch.Mesh].Draw();
        }
        Rlgl.EnableColorBlend();
        DrawGhosts(picture);
        Rlgl.DisableDepthTest();
    }

    public void Dispose()
    {
        solids.Dispose();
        singles.Dispose();
        casters.Dispose();
        patterns.Dispose();
        pattern.Dispose();
        shade.Dispose();
        sunlit.Dispose();
        ground.Dispose();
        sea.Dispose();
        shadow.Dispose();
        shadows.Dispose();
    }

    static void BeginSolids()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
    }

    /// <summary>How far off its surface a point looks for shadows, so that nothing shades itself: more than the texels around it span.</summary>
    float Lift => MathF.Max(0.045f, 4f / (shadows.Size * new Vector3(sunView.M11, sunView.M21, sunView.M31).Length()));

    /// <summary>Every second frame will do: nothing here moves so fast that its shadow would be seen to lag.</summary>
    void RefreshShadows(Picture picture, Matrix4x4 newView)
    {
        if (newView == sunView && Time.Frame == shadowFrame + 1)
            return;
        (sunView, shadowFrame, shadowTime) = (newView, Time.Frame, Seconds);
        shadows.Begin();
        Use(shadow, sunView * toCard);
        DrawCasters(picture);
        shadows.Soften(sunView);
        DrawShades(picture);
        ShadowMap.End();
    }

    /// <summary>A shadow's edges are soft, so what throws it may be simpler than what is seen.</summary>
    void DrawCasters(Picture picture)
    {
        foreach (var batch in picture.Solids)
            if (batch.Count > 0 && !batch.IsGround && !batch.Mesh.IsWater)
            {
                var caster = casters[picture.FindCaster(batch.Mesh)];
                caster.Place(batch.Copies);
                caster.Draw();
            }
    }

    void DrawShades(Picture picture)
    {
        if (picture.Shades.Count == 0)
            return;
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(DestinationColor, 0, Sum);
        Rlgl.SetBlendMode(BlendMode.Custom);
        Rlgl.DisableBackfaceCulling();
        Use(shade, sunView * toCard);
        DrawAll(picture.Shades, shade);
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    void DrawSolids(Picture picture, bool isGround)
    {
        foreach (var batch in picture.Solids)
            if (batch.Count > 0 && batch.IsGround == isGround && !batch.Mesh.IsWater)
                solids[batch.Mesh].Draw();
    }

    void DrawSea(Picture picture, Matrix4x4 view)
    {
        Use(sea, view);
        sea.Set("lift", 0);
        sea.Set("shadows", 1, shadows.Ground);
        foreach (var batch in picture.Solids)
            if (batch.Count > 0 && batch.Mesh.IsWater)
                solids[batch.Mesh].Draw();
    }

    void DrawPatterns(Picture picture, Matrix4x4 view)
    {
        if (picture.Patterns.Count == 0)
            return;
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        Use(pattern, view);
        pattern.Set("shadows", 1, shadows.Ground);
        DrawAll(picture.Patterns, pattern);
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    void DrawAll(List<MeshRenderer> renderers, Shader shader)
    {
        foreach (var renderer in renderers)
        {
            var (mesh, tint) = (renderer.Mesh!, renderer.Color * renderer.Material.Tint);
            var buffer = patterns[mesh];
            buffer.Use(mesh);
            shader.Set("world", renderer.Transform.World);
            shader.Set("tint", new Vector4(tint.R, tint.G, tint.B, tint.A));
            shader.Set("cover", renderer.Material.Blend == Blend.Additive ? 0 : 1);
            for (var layer = 0; layer < mesh.Layers.Length; layer++)
            {
                shader.Set("picture", 0, textures.Find(layer < renderer.Textures.Count ? renderer.Textures[layer] : Texture.White));
                buffer.Draw(layer);
            }
        }
    }

    /// <summary>Twice: first only how near they are, lest they show what is inside them.</summary>
    void DrawGhosts(Picture picture, Matrix4x4 view)
    {
        if (picture.Ghosts.Count == 0)
            return;
        Use(sunlit, view);
        Rlgl.ColorMask(false, false, false, false);
        DrawGhosts(picture);
        Rlgl.ColorMask(true, true, true, true);
        DrawGhosts(picture);
    }

    void DrawGhosts(Picture picture)
    {
        foreach (var ghost in picture.Ghosts)
        {
            singles[ghost.Mesh].Place([ghost.Copy]);
            singles[ghost.Mesh].Draw();
        }
    }

    /// <summary>Begins anew each hour, lest the steps between numbers grow visible.</summary>
    static float Seconds => (float)(Time.Now % 3600);

    void Use(Shader shader, Matrix4x4 view) => Use(shader, view, sunView, Daylight.Now.Direction, Daylight.Now.Clouds);

    void Use(Shader shader, Matrix4x4 view, Matrix4x4 sunView, Vector3 sunlight, float clouds)
    {
        var light = Daylight.Now;
        shader.Use();
        shader.Set("view", view);
        shader.Set("sunView", sunView);
        shader.Set("shadowTime", shadowTime);
        shader.Set("sunlight", sunlight);
        shader.Set("sun", light.Sun);
        shader.Set("sky", light.Sky);
        shader.Set("ground", light.Ground);
        shader.Set("meadow", light.Meadow);
        shader.Set("weather", new Vector3(Seconds, light.Wind, clouds));
    }
}
