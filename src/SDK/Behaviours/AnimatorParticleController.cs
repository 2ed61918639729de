namespace Tervik.SDK.Behaviours;

/// <summary>Lets the events of an animation switch particles on and off: those named, or else the first below it.</summary>
public sealed class AnimatorParticleController : Component
{
    [Designer] public ParticleSystem? Target { get; set; }

    public void Play() => Target?.Play();
    public void Stop() => Target?.Stop();

    protected override void OnWake() => Target ??= GetInChildren<ParticleSystem>(withInactive: true);
}
