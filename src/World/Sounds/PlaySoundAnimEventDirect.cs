namespace Tervik.World.Sounds;

/// <summary>Plays clips for the animations of its object, past all definitions and switches.</summary>
public sealed class PlaySoundAnimEventDirect : Component
{
    [Designer] AudioSource source = null!;

    public void Play(AudioClip? clip)
    {
        if (clip != null)
            Audio.Play(clip, source.Volume);
    }
}
