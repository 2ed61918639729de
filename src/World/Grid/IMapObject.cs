namespace Tervik.SDK.World;

/// <summary>Anything that can stand on the map.</summary>
public interface IMapObject : IClickable, IClickChargeable
{
    /// <summary>The cells it takes along x and z, and its height; turned the way it stands if wanted.</summary>
    Vector3 GetSize(bool applyFlip);

    /// <summary>A tap on its cells doesn't find it.</summary>
    bool UnclickableByNode { get; }

    /// <summary>Mirrored, so that its length and width change places.</summary>
    bool IsFlipped { get; set; }

    bool IsFlipable { get; }
    bool IsClickable { get; }

    /// <summary>It moves about and never takes cells.</summary>
    bool IsDynamic { get; }
}
