namespace Tervik.SDK.Entities;

/// <summary>Gives entities a place on the map.</summary>
[RequiredComponent(typeof(MapObject))]
public sealed class ComponentMapObject : ComponentController<ComponentMapObjectSettings, ComponentMapObjectData>
{
    public override string NameShort => "MAP";
    public override string NameFull => "Map Object";

    /// <summary>The rules about places among which each category chooses.</summary>
    [Designer] public List<NodeCheckerBase> NodeCheckers { get; set; } = [];

    /// <summary>To be called before the first scene: from then on definitions know how large their entities are.</summary>
    public static void InitSizes() => EntityData.OnSizeRequest = data => GetSize(data) ?? Vector3.Zero;

    /// <summary>How large the entities of a definition are; null when they have no place on the map.</summary>
    public static Vector3? GetSize(EntityData? _entity) => _entity?.GetData<ComponentMapObjectData>()?.Size;

    public static Vector3? GetSize(EntityBase? _entity) => GetSize(_entity?.EntityData);

    public static Bounds? GetBounds(EntityData? _entity, Vector3 _position, bool _isFlipped) =>
        GetSize(_entity) is { } size ? new(_position, size.FlipXZ(_isFlipped)) : null;

    public static Bounds? GetBounds(EntityBase? _entity, bool _isFlipped) =>
        _entity == null ? null : GetBounds(_entity.EntityData, _entity.ViewObjectPosition, _isFlipped);
}
