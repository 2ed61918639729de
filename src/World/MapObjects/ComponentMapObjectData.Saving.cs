/*
 * Saves a custom size, the place and the flip in one JSON object, or null when nothing differs.
 * Loading falls back to the entity's present place and the default flip for missing keys.
 */
namespace Tervik.SDK.Entities;

// Only what differs from the designers' town is saved.
partial class ComponentMapObjectData
{
    public override JsonObject? Serialize()
    {
        var data = CustomMapSize?.Serialize() ?? [];
        // Until the player lets go, everything is as it was before.
        var isDragged = mapObject.IsAlive() && Map.DraggedObject == mapObject;
        var place = isDragged ? Map.DraggedObjectPositionOrigin : Entity.ViewObjectPosition;
        // Height is zeroed on both sides, so only x and z count. An entity without Defaults has
        // nothing to compare with and saves its place every time.
        if (Entity.Defaults is not { } designed || !IsSame(place.SetY(0), designed.Position.SetY(0)))
            (data["px"], data["pz"]) = (place.X, place.Z);
        var flip = isDragged ? Map.DraggedObjectFlipOrigin : isFlipped;
        if (flip != isFlippedDefault)
            data["f"] = flip;
        return data.Count > 0 ? data : null;
    }

    public override void Deserialize(JsonObject? data)
    {
        if (data == null)
            return;
        if (data.ContainsKey("x"))
            CustomMapSize = data.DeserializeAsVector3();
        IsFlipped = data.Get("f", isFlippedDefault);
        var place = Entity.ViewObjectPosition;
        var (x, z) = (data.Get("px", place.X), data.Get("pz", place.Z));
        // After a version change, x and z from the entity's own JSON take precedence over px and
        // pz.
        if (Entity.Player.IsVersionChanged)
            (x, z) = (Entity.JSONData.Get("x", x), Entity.JSONData.Get("z", z));
        Entity.ViewObjectPosition = new(x, place.Y, z);
    }
}
