namespace Tervik.SDK.Entities;

/// <summary>What the entities of a category may do on the map.</summary>
public sealed class ComponentMapObjectSettings : ComponentSettings<ComponentMapObject>
{
    IReadOnlyList<INodeChecker>? nodeCheckers;
    int nodeCheckerMask = -1;

    /// <summary>They move about and take no cells.</summary>
    [Designer] public bool IsDynamic { get; set; }

    /// <summary>Others keep a cell away.</summary>
    [Designer] public bool UseSafety { get; set; }

    [Designer] public bool Draggable { get; set; } = true;

    /// <summary>They are lifted while they are dragged.</summary>
    [Designer] public bool RaiseWhenDrag { get; set; } = true;

    /// <summary>A tap on their cells doesn't find them.</summary>
    [Designer] public bool UnclickableByNode { get; set; }

    /// <summary>They have a door.</summary>
    [Designer] public bool SpecifyEntrance { get; set; }

    [Designer] public bool Storeable { get; set; }
    [Designer] public bool Sellable { get; set; }

    /// <summary>A bit for each of the controller's rules that holds for them; all below 0.</summary>
    [Designer]
    public int NodeCheckerMask
    {
        get => nodeCheckerMask;
        set
        {
            if (value != nodeCheckerMask)
                ResetCheckers();
            nodeCheckerMask = value;
        }
    }

    public override Bounds? GetGround(EntityData entity, Vector3 position, bool isFlipped) =>
        IsDynamic ? null : ComponentMapObject.GetBounds(entity, position, isFlipped);

    public void ResetCheckers() => nodeCheckers = null;

    public IReadOnlyList<INodeChecker> GetNodeCheckers() =>
        nodeCheckers ??= [.. Owner.NodeCheckers.Where((_, index) => NodeCheckerMask < 0 || (NodeCheckerMask >> index & 1) != 0)];
}
