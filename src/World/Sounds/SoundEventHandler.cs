namespace Tervik.World.Sounds;

/// <summary>Plays a sound where its object is, when an animation, a button or a script asks for it.</summary>
public sealed class SoundEventHandler : Component
{
    /// <summary>Whether a new sound ends the last one.</summary>
    [Designer] bool preventOverlap = true;

    /// <summary>Whether it keeps hold of a sound that has ended.</summary>
    [Designer] bool remainOnDestroy;

    AudioObject? player;

    public void playSound(string soundID)
    {
        if (!SoundManager.sfx || soundID == "")
            return;
        if (preventOverlap)
            stopSound(-1);
        player = Sound.Play(soundID, Transform);
        if (player != null && !remainOnDestroy)
            player.CompletelyPlayed += OnSoundEnded;
    }

    /// <summary>Ends it in some seconds, or at 0 and below as it says itself.</summary>
    public void stopSound(float fade)
    {
        if (player == null)
            return;
        player.CompletelyPlayed -= OnSoundEnded;
        player.Stop(fade > 0 ? fade : -1);
        player = null;
    }

    public void stopPermanent(float fade) => stopSound(fade);

    protected override void OnDestroy() => stopSound(-1);

    void OnSoundEnded(AudioObject finished)
    {
        finished.CompletelyPlayed -= OnSoundEnded;
        if (player == finished)
            player = null;
    }
}
