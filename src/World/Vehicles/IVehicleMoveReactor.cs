namespace Tervik.World.Vehicles;

/// <summary>Something on a vehicle that follows its trips.</summary>
public interface IVehicleMoveReactor
{
    void PathBegin(Vehicle.PathData data);
    void PathDone(Vehicle.PathData data);

    /// <param name="trans">What carries the vehicle.</param>
    void OnMove(Transform? trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation);
}
