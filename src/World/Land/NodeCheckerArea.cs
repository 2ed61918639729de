namespace Tervik.SDK.Entities;

/// <summary>Things may stand only on land that the player owns.</summary>
public sealed class NodeCheckerArea : NodeCheckerBase
{
    public override bool IsAvailable(IMapObject _mapObject, Node _node) => AreaManager.GetAvailable(_node.AreaIndex());
}
