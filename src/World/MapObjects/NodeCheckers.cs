namespace Tervik.SDK.Entities;

/// <summary>A rule about where entities may stand.</summary>
public abstract class NodeCheckerBase : Asset, INodeChecker
{
    public abstract bool IsAvailable(IMapObject _mapObject, Node _node);
}

/// <summary>Nothing else may stand there.</summary>
public sealed class NodeCheckerFree : NodeCheckerBase
{
    public override bool IsAvailable(IMapObject _mapObject, Node _node) => _node.IsFree(_mapObject);
}

/// <summary>The ground has to be of a certain kind.</summary>
public sealed class NodeCheckerTag : NodeCheckerBase
{
    /// <summary>A bit for each <see cref="Node.Tag"/>.</summary>
    [Designer] public int TagMask { get; set; } = -1;

    public override bool IsAvailable(IMapObject _mapObject, Node _node) => (TagMask & 1 << (int)_node.Tags) > 0;
}

/// <summary>Nobody else may want the place to stay free.</summary>
public sealed class NodeCheckerSafety : NodeCheckerBase
{
    public override bool IsAvailable(IMapObject _mapObject, Node _node) => SafetyZones.GetSafetyObjects(_node)?.Contains(_mapObject) ?? true;
}

/// <summary>It has to stand on something of certain categories.</summary>
public sealed class NodeCheckerCategory : NodeCheckerBase
{
    /// <summary>By their names.</summary>
    [Designer] public List<string> AllowedCategories { get; set; } = [];

    [Designer] public bool AllowNoObject { get; set; }

    public override bool IsAvailable(IMapObject _mapObject, Node _node) =>
        _node.GetObject() is MapObject { data: { } below } ? AllowedCategories.Exists(name => Database.GetCategoryHash(name) == below.Entity.EntityData.Category) : AllowNoObject;
}
