namespace Tervik.SDK.World;

/// <summary>A map object that the player can move.</summary>
public interface IMapObjectDraggable : IMapObject
{
    bool Draggable { get; }

    /// <summary>What decides where it may stand; none lets it stand anywhere.</summary>
    IReadOnlyList<INodeChecker>? GetNodeCheckers();

    void OnDragStart();
    void OnDragEnd();
}
