namespace Tervik.Engine.Drawing;

/// <summary>
/// The world as the sun sees it, fitted around what the camera sees. When the camera pans it moves in whole texels, so that shadows keep their edges.
/// </summary>
public static class SunView
{
    /// <summary>Things taller than this may lose the tips of their shadows at the edge of the view.</summary>
    const float Tallest = 6;

    /// <summary>The fit grows in such steps, so that zooming rarely changes it.</summary>
    const float Step = 1.1f;

    /// <summary>From the world to the shadow map: x, y and depth from 0 to 1.</summary>
    public static Matrix4x4 Fit(Camera camera, Vector3 sunlight, int resolution)
    {
        var turn = Look(sunlight, camera.Transform.Right);
        Span<Vector3> corners = stackalloc Vector3[8];
        FindCorners(camera, corners);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in corners)
        {
            var seen = Vector3.Transform(corner, turn);
            (min, max) = (Vector3.Min(min, seen), Vector3.Max(max, seen));
        }
        var width = RoundUp(max.X - min.X);
        var height = RoundUp(max.Y - min.Y);
        var left = Snap((min.X + max.X - width) / 2, width / resolution);
        var bottom = Snap((min.Y + max.Y - height) / 2, height / resolution);
        var (near, far) = (min.Z - Tallest, max.Z + 1);
        return turn
            * Matrix4x4.CreateTranslation(-left, -bottom, -near)
            * Matrix4x4.CreateScale(1 / width, 1 / height, 1 / (far - near));
    }

    /// <summary>The corners of the view on the ground and at the height of the tallest things.</summary>
    static void FindCorners(Camera camera, Span<Vector3> corners)
    {
        for (var i = 0; i < 8; i++)
        {
            var ray = camera.ScreenRay(Screen.Size * new Vector2(i & 1, i >> 1 & 1));
            var height = i < 4 ? 0 : Tallest;
            var hit = ray.HitGround(height) ?? ray.At(camera.Far);
            corners[i] = Vector3.Distance(ray.Origin, hit) > camera.Far ? ray.At(camera.Far) : hit;
        }
    }

    /// <summary>Turns the world so that the sunlight runs along z and the camera's right stays as near to x as it can.</summary>
    static Matrix4x4 Look(Vector3 sunlight, Vector3 right)
    {
        var x = Vector3.Normalize(right - sunlight * Vector3.Dot(right, sunlight));
        var y = Vector3.Cross(sunlight, x);
        return new(x.X, y.X, sunlight.X, 0, x.Y, y.Y, sunlight.Y, 0, x.Z, y.Z, sunlight.Z, 0, 0, 0, 0, 1);
    }

    static float RoundUp(float size) => MathF.Pow(Step, MathF.Ceiling(MathF.Log(size, Step) + 0.01f));

    static float Snap(float value, float texel) => MathF.Floor(value / texel) * texel;
}
