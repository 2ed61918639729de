namespace Tervik.World.Sounds;

/// <summary>Plays a tune when its scene begins.</summary>
public sealed class PlayMusicOnStart : Component
{
    [Designer(Names = typeof(AudioClip))] string audioID = "";

    protected override void OnStart()
    {
        if (audioID != "")
            Sound.Play(audioID);
    }
}
