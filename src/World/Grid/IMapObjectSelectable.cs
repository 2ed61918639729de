namespace Tervik.SDK.World;

/// <summary>A map object that wants to know whether it is the chosen one.</summary>
public interface IMapObjectSelectable : IMapObject
{
    void Select();
    void Deselect();
}
