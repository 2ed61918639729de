namespace Tervik.World.Vehicles;

/// <summary>A picture that stays flat below a vehicle, at the height where it began, and dwindles as the vehicle rises.</summary>
/// <param name="fadeByHeight">How much of it is lost with every unit of height.</param>
public sealed class GroundShadow(SpriteRenderer picture, float fadeByHeight)
{
    readonly float ground = picture.Transform.Position.Y;
    readonly Vector3 scale = picture.Transform.LocalScale;

    public void Follow(float height)
    {
        var left = 1 - Math.Clamp((height - ground) * fadeByHeight, 0, 1);
        var place = picture.Transform;
        place.Position = place.Position.SetY(ground);
        place.LocalScale = scale * left;
        picture.Color = Color.White.WithAlpha(left);
    }
}
