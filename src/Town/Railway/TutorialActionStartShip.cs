/*
 * Makes a vehicle come and completes a tutorial step when it returns. Begin calls the one that
 * DeskType selects and waits for its return only if it isn't available; without a vehicle the step
 * completes at once. End removes the handler and forgets the vehicle.
 */
namespace Tervik.Town.Railway;

/// <summary>Lets the vehicle of the order board or of the station come, and waits for it.</summary>
[StageName("Misc/StartVehicle")]
public sealed class TutorialActionStartShip : TutorialAction
{
    public enum Kind { Board, ExportParts }

    [Designer] Kind DeskType;

    /// <summary>What it brings to the board.</summary>
    [Designer] Item[] Rewards = [];

    Vehicle? subscribedVehicle;

    protected override void Begin()
    {
        subscribedVehicle = DeskType == Kind.Board ? CallToBoard() : CallToStation();
        // Read after the call, so that a vehicle which the call has set going is waited for.
        if (subscribedVehicle is { Available: false })
            subscribedVehicle.OnReturnEvent += Complete;
        else
            Complete();
    }

    protected override void End()
    {
        subscribedVehicle?.OnReturnEvent -= Complete;
        subscribedVehicle = null;
    }

    Vehicle? CallToBoard()
    {
        if (Player.Current.Entities()!.GetEntities<EntityBoard>().FirstOrDefault() is not { } board)
        {
            Log.Info("Board is not found!");
            return null;
        }
        // The board gets a collection of its own, so adding or removing there leaves the designed
        // array alone.
        board.PlayFirstApperance([.. Rewards]);
        return board.Vehicle;
    }

    static Vehicle? CallToStation()
    {
        // Stations without a vehicle are passed over, so Vehicle can't be null below.
        if (Player.Current.Entities()!.GetEntities<EntityExportParts>().Find(station => station.Vehicle != null) is not { } station)
        {
            Log.Info("EntityExportParts is not found!");
            return null;
        }
        station.Vehicle!.SceneObject.IsOn = true;
        station.ForceStart();
        return station.Vehicle;
    }
}
