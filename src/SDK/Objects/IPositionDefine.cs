namespace Tervik.SDK.Objects;

/// <summary>Something that has a place in the world.</summary>
public interface IPositionDefine
{
    Vector3 Position { get; }
}
