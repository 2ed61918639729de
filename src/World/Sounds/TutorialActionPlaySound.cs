namespace Tervik.World.Sounds;

/// <summary>Plays a sound.</summary>
public sealed class TutorialActionPlaySound : TutorialAction
{
    public const string Name = "Misc/PlaySound";

    [Designer(Names = typeof(AudioClip))] string SoundName = "";

    protected override void Begin()
    {
        Sound.Play(SoundName);
        Complete();
    }

    protected override string Autoname() => "PlaySound: " + SoundName;
}
