namespace Tervik.SDK.Widgets;

/// <summary>Bends a text or picture into a wave.</summary>
public sealed class Radios : MeshEffect
{
    /// <summary>How high the wave is.</summary>
    [Designer] float radios = 15;

    /// <summary>Where in the wave the right end lies, in radians.</summary>
    [Designer] float addX = -0.4f;

    public override void ModifyMesh(UIMesh mesh)
    {
        var right = mesh.Place().Max.X;
        if (right == 0)
            return;
        for (var i = 0; i < mesh.VertexCount; i++)
        {
            ref var position = ref mesh[i].Position;
            position.Y += MathF.Sin(addX + 2 * (right - position.X) / right) * radios;
        }
    }
}
