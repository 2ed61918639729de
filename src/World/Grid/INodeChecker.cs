namespace Tervik.SDK.World;

/// <summary>A rule about where things may stand.</summary>
public interface INodeChecker
{
    bool IsAvailable(IMapObject _mapObject, Node _node);
}
