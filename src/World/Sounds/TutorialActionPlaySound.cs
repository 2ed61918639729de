/*
 * Starts the named sound and completes in the same call, without waiting for the sound to end.
 */
namespace Tervik.World.Sounds;

/// <summary>Plays a sound.</summary>
[StageName("Misc/PlaySound")]
public sealed class TutorialActionPlaySound : TutorialAction
{
    [Designer(Names = typeof(AudioClip))] string SoundName = "";

    protected override void Begin()
    {
        Sound.Play(SoundName);
        Complete();
    }

    protected override string Autoname() => "PlaySound: " + SoundName;
}
