/*
 * Works out one point, plays the named effect there and, with ChangeScale, sets the scale of the
 * effect that Play returned.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Plays an effect at the first target or at a place.</summary>
[StageName("Visual/PlayEffect")]
public sealed class TutorialActionPlayEffect : TutorialActionAtOnce
{
    [Designer] string EffectName { get; set; } = "Puff";
    [Designer] bool atTarget { get; set; } = true;
    [Designer] Vector3 position { get; set; }
    [Designer] bool ChangeScale { get; set; }
    [Designer] Vector3 Scale { get; set; } = Vector3.One;

    protected override void Act()
    {
        // A target entity comes before a plain target object, and its point is raised by half its
        // map height: a MapSize.Y of 4 adds 2, no map data adds 0. Without either, nothing plays.
        if (!atTarget)
            PlayEffect(position);
        else if (Targets is [var first, ..])
            PlayEffect(first.ViewObjectWorldPosition + new Vector3(0, (first.GetData<ComponentMapObjectData>()?.MapSize.Y ?? 0) / 2, 0));
        else if (GetTargetObjects().FirstOrDefault() is { } thing)
            PlayEffect(thing.Transform.Position);
    }

    protected override string Autoname() => $"{base.Autoname()}: {EffectName} at {(atTarget ? "target" : "position")}";

    void PlayEffect(Vector3 point)
    {
        if (EffectsImplementation.Play(point, EffectName) is { } effect && ChangeScale)
            effect.LocalScale = Scale;
    }
}
