namespace Tervik.World.Sounds;

/// <summary>Plays sounds for the animations of its object.</summary>
public sealed class PlaySoundAnimEvent : Component
{
    public void Play(string name)
    {
        if (!string.IsNullOrEmpty(name))
            Sound.Play(name, Transform.Position);
    }

    public void PlaySound(string name) => Play(name);
}
