/*
 * Draws each living particle as a square that faces the viewer, in one batch with one texture.
 * OnWake links the system and this renderer to each other, and AddTo wakes the system and adds the
 * squares to the picture.
 */
namespace Tervik.Engine.Particles;

/// <summary>Shows the particle system on its object in the world.</summary>
public sealed class ParticleRenderer : FlatRenderer
{
    ParticleSystem? system;

    /// <summary>What ends by itself may have been left behind anywhere.</summary>
    internal override float Reach => system is { IsLooping: true } ? system.Reach * Transform.Scale.Length() : float.PositiveInfinity;

    protected internal override void OnWake()
    {
        system = Get<ParticleSystem>();
        system?.Renderer = this;
    }

    protected internal override void AddTo(Picture picture)
    {
        if (system == null || !system.IsAlive(withChildren: false))
            return;
        // Comes before the tests below, so that a resting system without particles is woken too.
        system.IsIdle = false;
        if (system.Count == 0 || system.IsLooping && !picture.Sees(Transform.Position, Reach))
            return;
        picture.Flats.Begin(this, system.PictureOf(0).Texture, Transform.Position);
        foreach (ref readonly var particle in system.Particles)
        {
            var place = system.IsLocal ? Transform.ToWorld(particle.Position) : particle.Position;
            var (size, color) = system.LookOf(particle);
            var (sin, cos) = MathF.SinCos(particle.Turn * MathF.PI / 180);
            // Turns the picture's axes, not the object's: at 90 degrees, right becomes half the
            // size along picture.Up.
            var right = (picture.Right * cos + picture.Up * sin) * (size / 2);
            var up = (picture.Up * cos - picture.Right * sin) * (size / 2);
            picture.Flats.AddQuad(place, right, up, system.PictureOf(particle.Picture).UV, color * Color);
        }
    }
}
