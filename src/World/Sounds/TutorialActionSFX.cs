namespace Tervik.World.Sounds;

/// <inheritdoc cref="TutorialActionPlaySound"/>
public sealed class TutorialActionSFX : TutorialAction
{
    public const string Name = "Misc/SFX";

    [Designer(Names = typeof(AudioClip))] string Sound = "";

    protected override void Begin()
    {
        Sounds.Sound.Play(Sound);
        Complete();
    }
}
