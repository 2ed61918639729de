namespace Tervik.Engine.Painting;

/// <summary>The meshes on the graphics card.</summary>
sealed class MeshStore : IDisposable
{
    readonly Dictionary<MeshData, MeshBuffer> buffers = new(ReferenceEqualityComparer.Instance);

    public MeshBuffer this[MeshData mesh] =>
        buffers.TryGetValue(mesh, out var buffer) ? buffer : buffers[mesh] = new(mesh);

    /// <summary>Frees the meshes that a picture has forgotten.</summary>
    public void Follow(Picture picture)
    {
        if (buffers.Count <= picture.Solids.Count)
            return;
        foreach (var (mesh, buffer) in buffers)
            if (!picture.Uses(mesh))
            {
                buffer.Dispose();
                buffers.Remove(mesh);
            }
    }

    public void Dispose()
    {
        foreach (var buffer in buffers.Values)
            buffer.Dispose();
        buffers.Clear();
    }
}
