using System.Collections.ObjectModel;

namespace Tervik.Engine.Models;

/// <summary>One entry of a model's file: a shape, a reused model or a list of pieces, and where its copies stand.</summary>
sealed record ModelPiece(int Line)
{
    public Lazy<Surface>? Shape { get; init; }
    public string? Model { get; init; }
    public IReadOnlyList<ModelPiece> Parts { get; init; } = [];

    public string? Group { get; init; }
    public IReadOnlyList<Matrix4x4> Copies { get; init; } = [];

    /// <summary>The names or "#RRGGBB" values of its colours at the bottom and at the top.</summary>
    public required (string Low, string High) Color { get; init; }

    /// <summary>What the colours of a reused model are here.</summary>
    public IReadOnlyDictionary<string, string> Colors { get; init; } = ReadOnlyDictionary<string, string>.Empty;
}
