namespace Tervik.SDK.Widgets;

/// <summary>Lets the sides of a picture lean.</summary>
public sealed class Heeling : MeshEffect
{
    /// <summary>How much the right and the left side lean.</summary>
    [Designer] Vector2 heelX;

    /// <summary>How much the upper and the lower side lean.</summary>
    [Designer] Vector2 heelY;

    public override void ModifyMesh(UIMesh mesh)
    {
        var middle = Middle(mesh);
        for (var i = 0; i < mesh.VertexCount; i++)
        {
            ref var position = ref mesh[i].Position;
            position.X += position.X > middle.X ? heelX.X * position.Y : -heelX.Y * position.Y;
            position.Y += position.Y > middle.Y ? heelY.X * position.X : -heelY.Y * position.X;
        }
    }

    /// <summary>The mean of all corners of all triangles.</summary>
    static Vector3 Middle(UIMesh mesh)
    {
        var sum = Vector3.Zero;
        foreach (var index in mesh.Indices)
            sum += mesh[index].Position;
        return sum / mesh.IndexCount;
    }
}
