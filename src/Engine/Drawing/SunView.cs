namespace Tervik.Engine.Drawing;

/// <summary>
/// The world as the sun sees it, fitted around what the camera sees. When the camera pans it follows in leaps of whole texels, so that shadows keep their edges.
/// </summary>
public static class SunView
{
    /// <summary>Things taller than this may lose the tips of their shadows at the edge of the view.</summary>
    const float Tallest = 6;

    /// <summary>The fit grows in such steps, so that zooming rarely changes it.</summary>
    const float Step = 1.1f;

    /// <summary>How many leaps it takes to cross the map.</summary>
    const int Leaps = 16;

    /// <summary>From the world to the shadow map: x, y and depth from 0 to 1.</summary>
    public static Matrix4x4 Fit(Camera camera, Vector3 sunlight)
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
        var (width, left) = Fit(min.X, max.X);
        var (height, bottom) = Fit(min.Y, max.Y);
        var (depth, near) = Fit(min.Z - Tallest, max.Z + 1);
        return turn
            * Matrix4x4.CreateTranslation(-left, -bottom, -near)
            * Matrix4x4.CreateScale(1 / width, 1 / height, 1 / depth);
    }

    /// <summary>The corners of the view on the ground and at the height of the tallest things.</summary>
    static void FindCorners(Camera camera, Span<Vector3> corners)
    {
        var reach = camera.IsOrthographic ? 2 * camera.Far : camera.Far;
        for (var i = 0; i < 8; i++)
        {
            var ray = camera.ScreenRay(Screen.Size * new Vector2(i & 1, i >> 1 & 1));
            var height = i < 4 ? 0 : Tallest;
            var hit = ray.HitGround(height) ?? ray.At(reach);
            corners[i] = Vector3.Distance(ray.Origin, hit) > reach ? ray.At(reach) : hit;
        }
    }

    /// <summary>Turns the world so that the sunlight runs along z and the camera's right stays as near to x as it can.</summary>
    static Matrix4x4 Look(Vector3 sunlight, Vector3 right)
    {
        var x = Vector3.Normalize(right - sunlight * Vector3.Dot(right, sunlight));
        var y = Vector3.Cross(sunlight, x);
        return new(x.X, y.X, sunlight.X, 0, x.Y, y.Y, sunlight.Y, 0, x.Z, y.Z, sunlight.Z, 0, 0, 0, 0, 1);
    }

    /// <summary>Room for the range and a leap, beginning at a whole leap.</summary>
    static (float Size, float Start) Fit(float min, float max)
    {
        var size = MathF.Pow(Step, MathF.Ceiling(MathF.Log((max - min) * Leaps / (Leaps - 1), Step) + 0.01f));
        return (size, MathF.Floor(min / size * Leaps) * size / Leaps);
    }
}
