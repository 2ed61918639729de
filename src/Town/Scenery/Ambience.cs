namespace Tervik.Town.Scenery;

/// <summary>Keeps a sound of the land going, whenever the player wants to hear effects.</summary>
public sealed class Ambience : Component
{
    [Designer(Names = typeof(AudioClip))] string sound = "";

    AudioObject? playing;

    protected override void OnEnable() => Run(KeepGoing());

    protected override void OnDisable() => playing?.Stop();

    IEnumerator KeepGoing()
    {
        var pause = Wait.Seconds(1);
        while (true)
        {
            if (playing is not { IsPlaying: true })
                playing = Sound.Play(sound);
            yield return pause;
        }
    }
}
