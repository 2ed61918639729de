using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>The triangles of a pattern on the graphics card, layer after layer.</summary>
sealed class PatternBuffer : IDisposable
{
    /// <summary>Shared by all, since each is filled in one go.</summary>
    static readonly List<FlatVertex> corners = [];

    readonly StreamBuffer<FlatVertex> buffer = new();
    readonly List<int> ends = [];
    int version;

    /// <summary>Makes the mesh current, and sends it only if it changed.</summary>
    public void Use(FlatMesh mesh)
    {
        if (version != mesh.Version)
            Fill(mesh);
        version = mesh.Version;
        buffer.Use();
        StreamBuffer<FlatVertex>.BeginAt(0, 3);
    }

    public void Draw(int layer)
    {
        var first = layer == 0 ? 0 : ends[layer - 1];
        Rlgl.DrawVertexArray(first, ends[layer] - first);
    }

    public void Dispose() => buffer.Dispose();

    /// <summary>Every triangle gets corners of its own, since the card can't count beyond 65,536.</summary>
    void Fill(FlatMesh mesh)
    {
        ends.Clear();
        corners.Clear();
        foreach (var layer in mesh.Layers)
        {
            foreach (var corner in layer)
                corners.Add(new(
                    mesh.Positions[corner],
                    mesh.UVs.Length > 0 ? mesh.UVs[corner] : default,
                    mesh.Colors.Length > 0 ? mesh.Colors[corner].ToBytes() : uint.MaxValue));
            ends.Add(corners.Count);
        }
        buffer.Fill(CollectionsMarshal.AsSpan(corners), []);
    }
}
