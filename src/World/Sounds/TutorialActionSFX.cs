/*
 * Starts a sound and completes without waiting for its end.
 */
namespace Tervik.World.Sounds;

/// <inheritdoc cref="TutorialActionPlaySound"/>
[StageName("Misc/SFX")]
public sealed class TutorialActionSFX : TutorialAction
{
    [Designer(Names = typeof(AudioClip))] string Sound = "";

    protected override void Begin()
    {
        // The field hides the type of the same name, hence the namespace in front.
        Sounds.Sound.Play(Sound);
        Complete();
    }
}
