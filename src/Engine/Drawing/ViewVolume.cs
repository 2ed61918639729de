namespace Tervik.Engine.Drawing;

/// <summary>The part of the world that a camera sees.</summary>
readonly struct ViewVolume
{
    readonly Vector4 left, right, bottom, top, near, far;

    /// <param name="matrix">From the world to the unit box: x and y from -1 to 1, z from 0 to 1.</param>
    public ViewVolume(Matrix4x4 matrix)
    {
        var columns = Matrix4x4.Transpose(matrix);
        var (x, y, z, w) = (Row(columns, 0), Row(columns, 1), Row(columns, 2), Row(columns, 3));
        (left, right, bottom, top, near, far) = (Plane(w + x), Plane(w - x), Plane(w + y), Plane(w - y), Plane(z), Plane(w - z));
    }

    /// <summary>Whether any of a ball may be inside.</summary>
    public bool Sees(Vector3 center, float radius)
    {
        var point = new Vector4(center, 1);
        return Vector4.Dot(left, point) >= -radius && Vector4.Dot(right, point) >= -radius
            && Vector4.Dot(bottom, point) >= -radius && Vector4.Dot(top, point) >= -radius
            && Vector4.Dot(near, point) >= -radius && Vector4.Dot(far, point) >= -radius;
    }

    /// <summary>Whether any of a box may be inside that stands in the world like this. Closer than a ball, above all for what is flat and wide.</summary>
    public bool Sees(in Bounds box, in Matrix4x4 world)
    {
        var toBox = Matrix4x4.Transpose(world);
        return Reaches(left, box, toBox) && Reaches(right, box, toBox) && Reaches(bottom, box, toBox)
            && Reaches(top, box, toBox) && Reaches(near, box, toBox) && Reaches(far, box, toBox);
    }

    /// <summary>Whether a corner of a box lies on the inner side of a plane.</summary>
    static bool Reaches(Vector4 plane, in Bounds box, in Matrix4x4 toBox)
    {
        var seen = Vector4.Transform(plane, toBox);
        return Vector4.Dot(seen, new(box.Center, 1)) + Vector3.Dot(Vector3.Abs(new(seen.X, seen.Y, seen.Z)), box.Size) / 2 >= 0;
    }

    static Vector4 Row(Matrix4x4 matrix, int row) => new(matrix[row, 0], matrix[row, 1], matrix[row, 2], matrix[row, 3]);

    static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
