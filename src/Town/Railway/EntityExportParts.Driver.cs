/*
 * Lets a citizen stand beside the vehicle while it is home. FindDriver looks for him at the start
 * and listens for his later creation. ShowDriver runs when a trip is over, creates him if he is
 * still missing and gives him a view; HideDriver takes away only the view at departure. SaveDriver
 * and RemoveDriver alone set Driver, and keep its visibility handler paired with it.
 */
namespace Tervik.Town.Railway;

// The driver waits beside the vehicle, and leaves with it.
partial class EntityExportParts
{
    /// <summary>From the vehicle to the driver.</summary>
    [Designer] Vector3 driverPlace = new(-1, 0, 1);

    [Designer] public EntityData? DriverData { get; private set; }

    public EntityCitizen? Driver { get; private set; }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        OnEntityCreate -= SaveDriver;
        OnEntityDestroy -= RemoveDriver;
        RemoveDriver(Driver, isClearing);
        base.Destroy(isClearing, removeViewObject);
    }

    void FindDriver()
    {
        if (DriverData == null)
            return;
        SaveDriver(Controller.GetEntity(DriverData));
        OnEntityCreate += SaveDriver;
        OnEntityDestroy += RemoveDriver;
    }

    void SaveDriver(EntityBase? entity)
    {
        // Turns away null, other entities and a repeated call for a driver already known, so the
        // handler is attached only once.
        if (Driver != null || entity is not EntityCitizen citizen || entity.EntityData != DriverData || entity.Controller != Controller)
            return;
        Driver = citizen;
        Driver.OnThisVisibilityConfirm += MayBeSeen;
    }

    void RemoveDriver(EntityBase? entity, bool isClearing)
    {
        if (Driver == null || entity != Driver)
            return;
        Driver.OnThisVisibilityConfirm -= MayBeSeen;
        Driver = null;
    }

    bool MayBeSeen(EntityBase driver) => IsVehicleAvailible;

    /// <summary>He gets off and greets the player.</summary>
    void ShowDriver()
    {
        if (DriverData == null || !ViewObject.IsAlive())
            return;
        if (Driver == null)
            SaveDriver(Create(DriverData, Vector3.Zero, null, Controller));
        // The offset is added along world axes: with the default one, a vehicle at (10, 0, 5) puts
        // him at (9, 0, 6).
        var place = Vehicle?.Transform.Position ?? ViewObjectWorldPosition;
        if (Driver?.ViewObjectCreate(Controller.Transform.ToLocal(place + driverPlace)) == null)
            return;
        Driver.PlayHello("Hello");
        Effects.Play(Driver.ViewObjectWorldPosition, "Puff");
    }

    void HideDriver()
    {
        if (Driver is not { ViewObject: { } view } || !view.IsAlive())
            return;
        // The position has to be read before the view is destroyed.
        Effects.Play(view.Transform.Position, "Puff");
        Driver.ViewObjectDestroy();
    }
}
