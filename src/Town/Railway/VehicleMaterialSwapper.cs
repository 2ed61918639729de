/*
 * Gives a set of sprites one material when a vehicle sets out on a path and another when the path
 * is done, told by the calls of IVehicleMoveReactor.
 */
namespace Tervik.Town.Railway;

/// <summary>Gives pictures on a vehicle another look while it moves.</summary>
public sealed class VehicleMaterialSwapper : Component, IVehicleMoveReactor
{
    [Designer] Material MaterialMoving = Material.Default;
    [Designer] Material MaterialIdle = Material.Default;
    [Designer] SpriteRenderer[] Renderers = [];

    public void PathBegin(Vehicle.PathData data) => Show(MaterialMoving);

    public void PathDone(Vehicle.PathData data) => Show(MaterialIdle);

    /// <summary>
    /// Required by the interface; the look changes only at the ends of a path.
    /// </summary>
    public void OnMove(Transform? trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation) { }

    void Show(Material material) => Array.ForEach(Renderers, picture => picture.Material = material);
}
