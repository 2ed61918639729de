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

    static Vector4 Row(Matrix4x4 matrix, int row) => new(matrix[row, 0], matrix[row, 1], matrix[row, 2], matrix[row, 3]);

    static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
