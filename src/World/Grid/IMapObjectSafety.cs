namespace Tervik.SDK.World;

/// <summary>A map object that can keep others at a distance.</summary>
public interface IMapObjectSafety : IMapObject
{
    bool UseSafety { get; }
}
