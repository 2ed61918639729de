namespace Tervik.SDK.Objects;

/// <summary>Something that has a size in the world; y is its height.</summary>
public interface ISizeDefine
{
    Vector3 Size { get; }
}
