/*
 * Starts one named sound as a child of its object at the chosen moments of the object's life, and
 * keeps the last AudioObject so that disabling can end it.
 */
namespace Tervik.World.Sounds;

/// <summary>Plays a sound where its object is, when that appears or goes.</summary>
public sealed class PlaySoundOnStart : Component
{
    const float FadeOut = 1;

    [Designer(Names = typeof(AudioClip))] string audioID = "";
    [Designer] bool PlayOnStart;
    [Designer] bool PlayOnEnable;
    [Designer] bool PlayOnDisable;
    [Designer] bool StopOnDisable;

    AudioObject? sound;

    public void Play()
    {
        if (audioID != "")
            sound = Sound.Play(audioID, Transform);
    }

    protected override void OnStart()
    {
        if (PlayOnStart)
            Play();
    }

    protected override void OnEnable()
    {
        if (PlayOnEnable)
            Play();
    }

    protected override void OnDisable()
    {
        if (PlayOnDisable)
            Play();
        if (!StopOnDisable || sound == null)
            return;
        if (sound.IsPlaying)
        {
            // The sound hangs under this object's transform, so it is let go first and its
            // one-second fade no longer depends on an object being disabled.
            sound.Detach();
            sound.Stop(FadeOut);
        }
        sound = null;
    }
}
