/*
 * Draws each living particle as a turned square in the plane of the interface element. OnWake
 * finds the system, OnLateFrame asks for a redraw while there is something to show, and Draw fills
 * the mesh from the system's current particles.
 */
namespace Tervik.Engine.Particles;

/// <summary>Shows the particle system on its object as a part of the interface.</summary>
public sealed class ParticleGraphic : Graphic
{
    ParticleSystem? system;
    bool isEmpty = true;

    public ParticleGraphic() => CatchesPointer = false;

    protected internal override Texture Texture => system?.PictureOf(0).Texture ?? base.Texture;

    protected internal override void OnWake() => system = Get<ParticleSystem>();

    protected internal override void OnLateFrame()
    {
        // The first empty frame after a full one still gets a redraw, or the last squares would
        // stay.
        if (system is not { Count: > 0 } && isEmpty)
            return;
        isEmpty = system is not { Count: > 0 };
        Redraw();
    }

    protected internal override void Draw(UIMesh mesh)
    {
        if (system == null)
            return;
        foreach (ref readonly var particle in system.Particles)
        {
            var place = system.IsLocal ? particle.Position : Transform.ToLocal(particle.Position);
            var (size, color) = system.LookOf(particle);
            var (sin, cos) = MathF.SinCos(particle.Turn * MathF.PI / 180);
            var right = new Vector3(cos, sin, 0) * (size / 2);
            // This is right turned by 90 degrees: with size 2 and Turn 0, right is (1, 0, 0) and
            // up is (0, 1, 0).
            var up = new Vector3(-right.Y, right.X, 0);
            var uv = system.PictureOf(particle.Picture).UV;
            color *= Color;
            mesh.AddQuad(
            [
                new(place - right - up, color, uv.Min),
                new(place + right - up, color, new(uv.Max.X, uv.Y)),
                new(place + right + up, color, uv.Max),
                new(place - right + up, color, new(uv.X, uv.Max.Y)),
            ]);
        }
    }
}
