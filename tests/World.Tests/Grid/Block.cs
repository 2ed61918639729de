/*
 * Serves the grid tests as a map object whose size, flags and placement rules can be set freely,
 * and which notes taps and selection.
 */
namespace Tervik.World.Tests.Grid;

/// <summary>A plain thing on the map that obeys whatever rules a test makes.</summary>
public sealed class Block : Component, IMapObjectDraggable, IMapObjectSelectable, IMapObjectSafety
{
    public Vector3 Size { get; set; } = Vector3.One;
    /// <summary>
    /// The map asks these about cells that the block would take; null means that the block brings
    /// no rules.
    /// </summary>
    public List<INodeChecker>? Rules { get; set; }
    public int Taps { get; private set; }
    public bool IsSelected { get; private set; }

    public bool UnclickableByNode { get; set; }
    public bool IsFlipped { get; set; }
    public bool IsFlipable => true;
    public bool IsClickable { get; set; } = true;
    public bool IsDynamic { get; set; }
    public bool Draggable { get; set; } = true;
    public bool UseSafety { get; set; }

    /// <summary>
    /// Width and depth change places only if the caller asks for the flip and the block is flipped:
    /// 4 by 2 becomes 2 by 4.
    /// </summary>
    public Vector3 GetSize(bool applyFlip) => Size.FlipXZ(applyFlip && IsFlipped);
    public IReadOnlyList<INodeChecker>? GetNodeCheckers() => Rules;
    public void OnTap() => Taps++;
    public void OnTapCharged() => Map.Instance.StartDrag(this);
    public void OnDragStart() { }
    public void OnDragEnd() { }
    public void Select() => IsSelected = true;
    public void Deselect() => IsSelected = false;
}
